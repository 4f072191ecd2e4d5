import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { Avatar } from '@/core/user/Avatar'
import {
  colors,
  Divider,
  maxFontSizeMultipliers,
  NUMBER_OF_TOTAL_STARS,
  Pressable,
  StarRating,
  spacings,
  Text,
  useHorizontalMargin,
  useIsAccessibilityFontScale,
  usePixelRatioFontScale,
} from '@/design'
import { api } from '@/schema/api'
import { selectReviewHistory } from './reviewsSlice'

const BAR_WIDTH = 180
const LABEL_WIDTH = 45

const BARS = [
  ['fiveStarCount', api.StarRating.STAR_RATING_5_STAR],
  ['fourStarCount', api.StarRating.STAR_RATING_4_STAR],
  ['threeStarCount', api.StarRating.STAR_RATING_3_STAR],
  ['twoStarCount', api.StarRating.STAR_RATING_2_STAR],
  ['oneStarCount', api.StarRating.STAR_RATING_1_STAR],
] as const

/** `onPress` without stars asks for all reviews. */
type Props = { userId: string; onPress: (stars?: api.StarRating) => void }

export function ReviewsSummary({ userId, onPress }: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const margin = useHorizontalMargin()
  const hasLargeText = useIsAccessibilityFontScale()
  const user = useAppSelector((state) => state.entity.users[userId])
  const profile = useAppSelector((state) => state.entity.userProfiles[userId])
  if (!user || !profile) return null
  const { score = 0, total: count = 0 } = profile.ratings ?? {}
  const head = t('my-reviews:count-reviews', { count })
  const stars = t('accessibility:star-rating', { score: Number(score.toFixed(1)), total: NUMBER_OF_TOTAL_STARS })

  return (
    <>
      <View style={[styles.summary, margin]}>
        <View style={[styles.head, hasLargeText && styles.wrapping]}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={head + stars}
            accessibilityHint={t('my-reviews:a11y.review-summary-hint')}
            style={styles.total}
            onPress={() => onPress()}
          >
            <Text typography="h2" maxFontSizeMultiplier={maxFontSizeMultipliers.standard}>
              {head}
            </Text>
            <StarRating aria-hidden size="regular" rating={score} numberReviews={count} />
          </Pressable>
          <Pressable
            accessibilityRole="button"
            style={[styles.user, hasLargeText && styles.besideAvatar]}
            onPress={() => navigation.push('PublicProfile', { userId })}
          >
            <Avatar userId={userId} size="regular" />
            <Text typography="p3" numberOfLines={1}>
              {user.name}
            </Text>
          </Pressable>
        </View>
        <ReviewsGraph userId={userId} onPress={onPress} />
      </View>
      <Divider />
    </>
  )
}

function ReviewsGraph({ userId, onPress }: Props) {
  const { t } = useTranslation()
  const { stats, options } = useAppSelector((state) => selectReviewHistory(state, userId)) ?? {}
  const labelWidth = LABEL_WIDTH * usePixelRatioFontScale()
  if (!stats) return null

  return BARS.map(([fame, stars]) => {
    const count = stats[fame]
    const isFaded = options?.starRatings !== undefined && options.starRatings !== stars
    return (
      <Pressable
        key={fame}
        accessibilityRole="button"
        accessibilityLabel={t('my-reviews:a11y.review-bar-label', { stars, reviews: count })}
        accessibilityHint={t('my-reviews:a11y.review-bar-hint', { stars })}
        style={styles.bar}
        onPress={() => onPress(stars)}
      >
        <Text typography="h7" color="primary" numberOfLines={1} style={[styles.label, { minWidth: labelWidth }]}>
          {t('my-reviews:count-star', { count: stars })}
        </Text>
        <View style={styles.track}>
          <View
            style={[
              styles.share,
              isFaded && styles.faded,
              { width: `${(100 * count) / Math.max(1, count, stats.totalCount)}%` },
            ]}
          />
        </View>
        <Text typography="h6" color="mediumGray">
          {count}
        </Text>
      </Pressable>
    )
  })
}

const styles = StyleSheet.create({
  summary: { paddingTop: spacings.tiny, paddingBottom: spacings.xxSmall },
  head: { flexDirection: 'row', justifyContent: 'space-between', gap: spacings.xSmall, marginBottom: spacings.micro },
  wrapping: { flexWrap: 'wrap' },
  total: { gap: spacings.micro },
  user: { alignItems: 'center', gap: spacings.micro, flexShrink: 1 },
  besideAvatar: { flexDirection: 'row' },
  bar: { flexDirection: 'row', alignItems: 'center', minHeight: 28 },
  label: { marginEnd: spacings.micro },
  track: {
    width: BAR_WIDTH,
    flexShrink: 1,
    height: spacings.tiny,
    marginEnd: 10,
    borderRadius: spacings.micro,
    backgroundColor: colors.ultraLightGray,
  },
  share: { height: spacings.tiny, borderRadius: spacings.micro, backgroundColor: colors.primary },
  faded: { backgroundColor: colors.lightGray },
})
