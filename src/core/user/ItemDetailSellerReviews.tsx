/*
 * Shows a seller's score as small stars, followed by the translated number of reviews.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { StarRating, spacings, Text } from '@/design'

export function ItemDetailSellerReviews({ ratings }: { ratings: { score: number; total: number } }) {
  return <StarRating size="small" rating={ratings.score} numberReviews={ratings.total} end={ReviewCount} />
}

/**
 * Handed to `StarRating` as a component, so it has to stay at module level: one made during a
 * render would be a new type each time and be remounted.
 */
function ReviewCount({ numberReviews }: { numberReviews: number }) {
  const { t } = useTranslation()
  return (
    <Text typography="p3" color="mediumGray" style={styles.count}>
      {t('item-detail:number-of-reviewers-in-parentheses', { number: numberReviews })}
    </Text>
  )
}

const styles = StyleSheet.create({
  count: { marginStart: spacings.micro },
})
