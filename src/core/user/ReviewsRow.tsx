/*
 * Draws one review as a row: who it is from, the stars, the message, the feedback and the date.
 * The flags `isCancelReview` and `isAdminReview` steer the top line, where a review of either kind
 * stands under one fixed name with a help icon instead of under a user. A press on that line opens
 * a help page for those two kinds and the reviewer's profile for the rest.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { DateFormat, useDateTimeFormat } from '@/core/format/dateTimeHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import {
  CircleImage,
  colors,
  Icon,
  Illustration,
  NUMBER_OF_TOTAL_STARS,
  Pressable,
  StarRating,
  spacings,
  Text,
  useHorizontalPadding,
} from '@/design'
import avatarTeam from '@/design/art/avatar-team.svg'
import defaultProfile from '@/design/art/default-profile.svg'
import { api } from '@/schema/api'

type Props = { review: api.Review }

export function ReviewsRow({ review }: Props) {
  // A rating above `NUMBER_OF_TOTAL_STARS` is drawn as 0, and a cancel review has no stars at all.
  // `created` counts seconds and becomes milliseconds for `formatDate`: 1,700,000,000 turns into
  // 1,700,000,000,000.
  const { starRating, isCancelReview, message, feedbacks, created } = review
  const { t } = useTranslation()
  const { formatDate } = useDateTimeFormat()

  // `useHorizontalPadding` is a hook although it stands within the JSX, so no early return may
  // come before this one.
  return (
    <View testID="review" style={[styles.review, useHorizontalPadding()]}>
      <Reviewer review={review} />
      {!isCancelReview && (
        <StarRating size="small" rating={starRating <= NUMBER_OF_TOTAL_STARS ? starRating : 0} numberReviews={1} />
      )}
      {message ? <Text typography="p2">{message}</Text> : null}
      {feedbacks.length > 0 && (
        <Text typography="p2">
          <Text typography="h5" color="mediumGray">{`${t('my-reviews:feedback')}: `}</Text>
          {feedbacks.map((feedback) => feedback.message).join(', ')}
        </Text>
      )}
      <Text typography="p4" color="mediumGray">
        {formatDate(created * 1000, DateFormat.DATE)}
      </Text>
    </View>
  )
}

function Reviewer({ review: { user, subject, isCancelReview, isAdminReview } }: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const helpCenter = useHelpCenter()
  const isByMarket = isCancelReview || isAdminReview
  // Any subject other than the buyer reads as seller.
  const role = t(subject === api.Review.Subject.Subject_BUYER ? 'my-reviews:buyer' : 'my-reviews:seller')

  // Cancel is tested before admin, so a review with both flags opens the cancellation article; the
  // picture below follows the same order and shows the team only for an admin review that isn't a
  // cancel one. With neither flag nor a user, a press does nothing.
  function open() {
    if (isCancelReview) helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.CANCELLATION)
    else if (isAdminReview) helpCenter.openPath(HelpCenterUrlPaths.TOPICS.RATINGS_FOR_SELLERS)
    else if (user) navigation.push('PublicProfile', { userId: user.id })
  }

  // Only the fixed name gets a label, to say that more can be found out. For a user it stays
  // undefined, which leaves the name and role to be read.
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={isByMarket ? `${t('my-reviews:vendaro')}, ${t('accessibility:find-out-more')}` : undefined}
      hitSlop={spacings.tiny}
      style={styles.reviewer}
      onPress={open}
    >
      {!isByMarket && user?.photoUrl ? (
        <CircleImage uri={user.photoUrl} length={spacings.medium} />
      ) : (
        <Illustration source={isAdminReview && !isCancelReview ? avatarTeam : defaultProfile} size={spacings.medium} />
      )}
      <Text typography="h6" style={styles.name}>
        {isByMarket ? t('my-reviews:vendaro') : `${user?.name ?? t('common:unknown-user')} (${role})`}
      </Text>
      {isByMarket && <Icon kind="help_outline_16" color={colors.mediumGray} />}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  review: { gap: spacings.tiny, paddingVertical: spacings.xSmall },
  reviewer: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  name: { flexShrink: 1 },
})
