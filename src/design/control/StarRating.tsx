/*
 * Draws a rating as a row of stars that is read out as one picture, with an optional component
 * behind it that receives the review count.
 */
import type { ComponentType } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { arrayOfSize } from '@/util/lists'
import { Icon } from '../icon/Icon'
import { spokenPicture } from '../image/spokenPicture'

export const NUMBER_OF_TOTAL_STARS = 5

type Props = ViewProps & {
  rating: number
  size?: 'regular' | 'small'
  numberReviews?: number
  end?: ComponentType<{ numberReviews: number }>
}

export function StarRating({ rating, size, numberReviews = 0, end: End, style, ...viewProps }: Props) {
  const { t } = useTranslation()
  const points = size === 'regular' ? 24 : 16
  // A rating of 3.7 is doubled to 7.4, rounds to 7 and is drawn as 3.5, while the spoken score
  // stays 3.7.
  const inHalves = Math.round(2 * rating) / 2
  return (
    <View style={[styles.row, style]} {...viewProps}>
      <View
        {...spokenPicture(
          t('accessibility:star-rating', { score: Number(rating.toFixed(1)), total: NUMBER_OF_TOTAL_STARS }),
        )}
        style={styles.row}
      >
        {arrayOfSize(NUMBER_OF_TOTAL_STARS).map((star) => (
          <Icon key={star} kind={`star_${fillOf(inHalves - star)}_${points}`} />
        ))}
      </View>
      {End && <End numberReviews={numberReviews} />}
    </View>
  )
}

/**
 * Halves are exact in floating point, so comparing with 0.5 works. For 3.5, subtracting 2 leaves
 * 1.5 and a full star, 3 leaves a half one, and 4 leaves -0.5 and an empty one.
 */
function fillOf(remainder: number) {
  if (remainder >= 1) return 'full'
  return remainder === 0.5 ? 'half' : 'empty'
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
})
