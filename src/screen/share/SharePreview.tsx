import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useCompactNumberFormat } from '@/core/format/numberHooks'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { useAppSelector } from '@/core/store/hooks'
import { Avatar } from '@/core/user/Avatar'
import { Frame, Image, StarRating, spacings, TaggedText, Text } from '@/design'
import type { api } from '@/schema/api'
import type { ShareParams } from './routes'

export function SharePreview(params: ShareParams) {
  switch (params.type) {
    case 'item':
      return <ItemSharePreview photo={params.itemPhoto} name={params.itemName} />
    case 'profile':
      return <ProfileSharePreview userId={params.userId} />
    case 'hashtag':
      return <HashtagSharePreview summary={params.hashtagSummary} searchId={params.searchId} />
  }
}

function ItemSharePreview({ photo, name }: { photo?: string; name?: string }) {
  return (
    <View style={styles.row}>
      {photo && <Image source={{ uri: photo }} urlTemplate="thumbnail" style={styles.photo} />}
      <Text typography="h4" style={styles.rest}>
        {name}
      </Text>
    </View>
  )
}

function ProfileSharePreview({ userId }: { userId: string }) {
  const { t } = useTranslation()
  const user = useAppSelector((state) => state.entity.users[userId])
  const profile = useAppSelector((state) => state.entity.userProfiles[userId])
  if (!user || !profile) return null
  const { ratings, numSellItems: listings, numSellerItemsCompleted: sales } = profile

  return (
    <View style={styles.row}>
      <View style={styles.person}>
        <Avatar userId={userId} size="large" />
        <Text typography="h6" style={styles.centered}>
          {user.name}
        </Text>
      </View>
      <View style={styles.rest}>
        {ratings && ratings.score !== 0 && (
          <StarRating
            rating={ratings.score}
            size="regular"
            numberReviews={ratings.total}
            end={ReviewsCount}
            style={styles.wrapping}
          />
        )}
        <View style={styles.stats}>
          <ProfileSharePreviewStatItem value={listings} label={t('profile-stats:listings', { count: listings })} />
          <ProfileSharePreviewStatItem value={sales} label={t('profile-stats:sales', { count: sales })} />
        </View>
      </View>
    </View>
  )
}

function ReviewsCount({ numberReviews }: { numberReviews: number }) {
  const { t } = useTranslation()
  return <Text typography="p3">{t('public-profile:reviews-count', { count: numberReviews })}</Text>
}

function ProfileSharePreviewStatItem({ value, label }: { value: number; label: string }) {
  return (
    <Frame style={styles.stat}>
      <Text typography="h5">{value}</Text>
      <Text typography="p3">{label}</Text>
    </Frame>
  )
}

function HashtagSharePreview({ summary, searchId }: { summary: api.GetHashtagSummaryResponse; searchId: string }) {
  const { t } = useTranslation()
  const { toCompactForm } = useCompactNumberFormat()
  const items = toCompactForm(useSearchValue(searchId, (result) => result.numTotalResults) ?? 0)
  const followers = toCompactForm(summary.hashtagFollowersCount)
  return (
    <Frame style={styles.hashtag}>
      <Text typography="h2">{`#${summary.hashtagTitle}`}</Text>
      <TaggedText typography="p3" color="mediumGray" text={t('search:stats-text', { followers, items })} />
    </Frame>
  )
}

const PICTURE_SIZE = 108

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  photo: { width: PICTURE_SIZE, height: PICTURE_SIZE, borderRadius: 2 },
  rest: { flex: 1, gap: spacings.xxSmall },
  person: { minWidth: PICTURE_SIZE, maxWidth: '30%', alignItems: 'center', gap: spacings.tiny },
  centered: { textAlign: 'center' },
  wrapping: { flexWrap: 'wrap', columnGap: spacings.tiny },
  stats: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.tiny },
  stat: { flexGrow: 1, minWidth: '48%', alignItems: 'center', padding: spacings.tiny },
  hashtag: { gap: spacings.micro, padding: spacings.xSmall },
})
