import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useNumberFormat } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { Avatar } from '@/core/user/Avatar'
import { public_profile_reviews_tap } from '@/core/user/profileEvents'
import { SingleStat, StatsRow } from '@/core/user/SingleStat'
import { Pressable, StarRating, spacings, Text, useHorizontalPadding } from '@/design'
import type { api } from '@/schema/api'

/** Who somebody is: the top of their profile and of its about page. */
export function PublicProfileSummary({ user, profile }: { user: api.User; profile: api.UserProfile }) {
  const { ratings } = profile
  return (
    <View style={[styles.summary, useHorizontalPadding()]}>
      <View style={styles.row}>
        <Avatar userId={user.id} size="large" highlightedVerifiedIcon />
        <PublicProfileHeaderStats userId={user.id} profile={profile} />
      </View>
      <Text typography="h3" style={styles.name}>
        {user.name}
      </Text>
      {ratings && ratings.total > 0 && <PublicProfileRatings userId={user.id} ratings={ratings} />}
    </View>
  )
}

function PublicProfileHeaderStats({ userId, profile }: { userId: string; profile: api.UserProfile }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const numbers = useNumberFormat()
  const { followerCount, followingCount, numSellerItemsCompleted } = profile

  const opening = (focusTab: 'followers' | 'followings', count: number) =>
    count > 0 ? () => navigation.push('PublicProfileFollow', { userId, focusTab }) : undefined

  return (
    <StatsRow style={styles.stats}>
      <SingleStat
        statName={t('profile-stats:follower', { count: followerCount })}
        statValue={numbers.format(followerCount)}
        onPress={opening('followers', followerCount)}
      />
      <SingleStat
        statName={t('profile-stats:following')}
        statValue={numbers.format(followingCount)}
        onPress={opening('followings', followingCount)}
      />
      <SingleStat statName={t('profile-stats:sold')} statValue={numbers.format(numSellerItemsCompleted)} />
    </StatsRow>
  )
}

function PublicProfileRatings({ userId, ratings }: { userId: string; ratings: api.UserRatings }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()

  function openReviews() {
    dispatch(public_profile_reviews_tap.trackThunk())
    navigation.push('Reviews', { userId })
  }

  return (
    <Pressable
      accessibilityRole="link"
      hitSlop={spacings.xxSmall}
      style={[styles.row, styles.ratings]}
      onPress={openReviews}
    >
      <StarRating size="small" rating={ratings.score} />
      <Text typography="p3" style={styles.underlined}>
        {t('public-profile:reviews-count', { count: ratings.total })}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  summary: { gap: spacings.micro, paddingTop: spacings.tiny },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  stats: { flex: 1, marginEnd: -spacings.xSmall },
  name: { marginTop: spacings.tiny },
  ratings: { alignSelf: 'flex-start' },
  underlined: { textDecorationLine: 'underline' },
})
