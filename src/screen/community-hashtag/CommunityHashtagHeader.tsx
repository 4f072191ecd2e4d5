import { useIsFocused } from '@react-navigation/native'
import { useCallback, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useTrackOnSettledFocus } from '@/core/analytics/useViewEvent'
import { setCommunityHashtagHeaderTooltipWasShown } from '@/core/preferences/viewedPreferences'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { AttributedString, colors, IconButton, PopoverMode, PopoverPlacement, Tooltip } from '@/design'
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
  const dispatch = useAppDispatch()
  const { toggleHashtagFollow } = useToggleFollowCommunityHashtag(hashtag)
  const isFollowing = useAppSelector((state) => selectIsHashtagFollower(state, hashtag))
  const wasShown = useAppSelector((state) => state.hashtag.headerTooltipWasShown)
  const closeTooltip = useCallback(() => void dispatch(setCommunityHashtagHeaderTooltipWasShown()), [dispatch])

  // The bubble measures its place once, so the page must have stopped sliding.
  const [hasSettled, setHasSettled] = useState(false)
  useTrackOnSettledFocus(() => setHasSettled(true))
  const isFocused = useIsFocused()

  return (
    <Tooltip
      isVisible={!wasShown && hasSettled && isFocused}
      placement={PopoverPlacement.BOTTOM}
      mode={PopoverMode.RN_MODAL}
      body={t('community-hashtag:tooltip-title')}
      onRequestClose={closeTooltip}
    >
      <IconButton
        type={{ name: 'iconOnly' }}
        iconKind={isFollowing ? 'bookmark_filled_24' : 'bookmark_plus_24'}
        iconColor={isFollowing ? colors.primary : colors.darkGray}
        accessibilityLabel={t(isFollowing ? 'community-hashtag:unfollow' : 'community-hashtag:follow')}
        onPress={toggleHashtagFollow}
      />
    </Tooltip>
  )
}

const styles = StyleSheet.create({
  line: { textAlign: 'center' },
})
