import { Fragment } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { DateFormat, useDateTimeFormat } from '@/core/format/dateTimeHooks'
import { useNumberFormat } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { Avatar } from '@/core/user/Avatar'
import { public_profile_about_review_see_all_tap } from '@/core/user/profileEvents'
import {
  colors,
  Divider,
  Icon,
  Pressable,
  StarRating,
  spacings,
  Text,
  TextButton,
  useHorizontalPadding,
} from '@/design'
import type { api } from '@/schema/api'
import { reviewKey } from '@/screen/reviews/reviewsSlice'
import { ExpandableText } from './ExpandableText'

const ONE_DECIMAL = { minimumFractionDigits: 1, maximumFractionDigits: 1 }
const TITLES = {
  seller: 'public-profile:section-titles.reviews-from-buyers',
  buyer: 'public-profile:section-titles.reviews-from-sellers',
} as const

type Props = { userId: string; summary: api.GetUserReviewSummaryResponse.Summary; type: keyof typeof TITLES }

export function PublicProfileAboutReviewsSection({ userId, summary, type }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const padding = useHorizontalPadding()
  const score = useNumberFormat(ONE_DECIMAL).format(summary.userRatings?.score ?? 0)
  const count = summary.userRatings?.total ?? 0
  if (summary.sampleReviews.length === 0) return null

  function seeAll() {
    dispatch(public_profile_about_review_see_all_tap.trackThunk())
    navigation.push('Reviews', { userId })
  }

  return (
    <View style={[styles.section, padding]}>
      <View accessible accessibilityRole="header" style={styles.title}>
        <Text typography="h3" style={styles.titleText}>
          {count > 0 ? t(`${TITLES[type]}.normal`, { count }) : t(`${TITLES[type]}.simplified`)}
        </Text>
        {count > 0 && (
          <>
            <Icon kind="star_full_24" size={20} color={colors.primary} />
            <Text typography="h3" accessibilityLabel={t('public-profile:a11y.total-rating', { score })}>
              {score}
            </Text>
          </>
        )}
      </View>
      {summary.sampleReviews.map((review, index) => (
        <Fragment key={reviewKey(review)}>
          {index > 0 && <Divider />}
          <PublicProfileReview review={review} />
        </Fragment>
      ))}
      {summary.hasMoreReviews && (
        <TextButton kind="filledGray" title={t('public-profile:buttons.see-all-reviews')} onPress={seeAll} />
      )}
    </View>
  )
}

function PublicProfileReview({
  review: { user, created, isCancelReview, starRating, message },
}: {
  review: api.Review
}) {
  const navigation = useAppNavigation()
  const { formatDate } = useDateTimeFormat()
  if (!user) return null
  return (
    <View style={styles.review}>
      <Pressable
        accessibilityRole="button"
        disabled={!user.photoUrl}
        style={styles.reviewer}
        onPress={() => navigation.push('PublicProfile', { userId: user.id })}
      >
        <Avatar userId={user.id} userName={user.name} userPhotoUrl={user.photoUrl} size="regular" />
        <View style={styles.shrink}>
          <Text typography="p3" numberOfLines={1}>
            {user.name}
          </Text>
          <Text typography="p3" color="mediumGray">
            {formatDate(created * 1000, DateFormat.DATE)}
          </Text>
        </View>
      </Pressable>
      {!isCancelReview && <StarRating size="small" rating={starRating} />}
      {message.trim() !== '' && (
        <ExpandableText typography="p2" numberOfLines={4}>
          {message}
        </ExpandableText>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  section: { paddingTop: spacings.standard },
  title: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro },
  titleText: { flex: 1 },
  review: { gap: spacings.tiny, paddingVertical: spacings.xSmall },
  reviewer: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: spacings.xxSmall,
    maxWidth: '100%',
  },
  shrink: { flexShrink: 1 },
})
