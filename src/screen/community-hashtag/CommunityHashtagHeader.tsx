import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppSelector } from '@/core/store/hooks'
import { AttributedString, colors, IconButton } from '@/design'
import type { api } from '@/schema/api'
import { selectIsHashtagFollower } from './hashtagSlice'
import { useToggleFollowCommunityHashtag } from './useToggleFollowCommunityHashtag'

type TitleProps = { title?: api.AttributedString | null; subtitle?: api.AttributedString | null }

// The header has a fixed height.
const oneLine = { numberOfLines: 1, allowFontScaling: false }

export function CommunityHashtagHeaderTitle({ title, subtitle }: TitleProps) {
  return (
    <View>
      {title && (
        <AttributedString accessibilityRole="header" value={title} typography="h5" style={styles.line} {...oneLine} />
      )}
      {subtitle && (
        <AttributedString value={subtitle} typography="p4" color="mediumGray" style={styles.line} {...oneLine} />
      )}
    </View>
  )
}

export function CommunityHashtagHeaderRight({ hashtag }: { hashtag: string }) {
  const { t } = useTranslation()
  const { toggleHashtagFollow } = useToggleFollowCommunityHashtag(hashtag)
  const isFollowing = useAppSelector((state) => selectIsHashtagFollower(state, hashtag))
  return (
    <IconButton
      type={{ name: 'iconOnly' }}
      iconKind={isFollowing ? 'bookmark_filled_24' : 'bookmark_plus_24'}
      iconColor={isFollowing ? colors.primary : colors.darkGray}
      accessibilityLabel={t(isFollowing ? 'community-hashtag:unfollow' : 'community-hashtag:follow')}
      onPress={toggleHashtagFollow}
    />
  )
}

const styles = StyleSheet.create({
  line: { textAlign: 'center' },
})
