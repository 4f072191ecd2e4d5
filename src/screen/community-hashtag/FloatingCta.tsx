/*
 * Draws the pill that floats over the bottom of a hashtag page, with a comment button and, for a
 * user who doesn't follow the hashtag, a follow button with a hint. The follow state comes from
 * the store, so a successful follow removes button, divider and hint together. Commenting goes
 * through `login` to the input sheet, which gets a callback that brings the user to the comments
 * tab.
 */
import { useIsFocused } from '@react-navigation/native'
import { type ComponentProps, type ComponentRef, useCallback, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'
import { useLogin } from '@/core/account/useLogin'
import { useTrackOnSettledFocus } from '@/core/analytics/useViewEvent'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { setCommunityHashtagHeaderTooltipWasShown } from '@/core/preferences/viewedPreferences'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useFloatingAnimation } from '@/core/ui/floating/useFloatingAnimation'
import {
  colors,
  FloatingActionButton,
  PopoverMode,
  PopoverPlacement,
  spacings,
  Tooltip,
  useIsAccessibilityFontScale,
} from '@/design'
import { community_page_comment_start } from './communityEvents'
import { selectIsHashtagFollower } from './hashtagSlice'
import { COMMUNITY_HASHTAG_TAB_COMMENTS } from './routes'
import { useToggleFollowCommunityHashtag } from './useToggleFollowCommunityHashtag'

/** Lets the end of a list be scrolled clear of the bar. */
export const SPACE_BELOW_LISTS = 2 * spacings.xLarge

export function FloatingCta({ hashtag }: { hashtag: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  // At accessibility font sizes the two buttons stand below each other, and the divider between
  // them is left out.
  const isStacked = useIsAccessibilityFontScale()
  const { bounceValue } = useFloatingAnimation({ animatingState: 'show' })
  // The shared value is read inside the animated style, so the pill can move without a render of
  // this component.
  const aboveToasts = useAnimatedStyle(() => ({ transform: [{ translateY: bounceValue.get() }] }))
  const { login } = useLogin()
  const { toggleHashtagFollow } = useToggleFollowCommunityHashtag(hashtag)
  const isFollowing = useAppSelector((state) => selectIsHashtagFollower(state, hashtag))

  // The start is tracked before `login`, so it counts even when the user doesn't go on to log in.
  function startComment() {
    dispatch(community_page_comment_start.trackThunk({ community: hashtag }))
    // Handed to the sheet as a route param and called there after a successful post, once the
    // sheet has gone back.
    const onPosted = () => navigation.setParams({ screen: COMMUNITY_HASHTAG_TAB_COMMENTS })
    login(() => navigation.navigate('CommunityHashtagInputCommentBottomSheet', { hashtag, onPosted }))
  }

  // The ref sits on a wrapping View, which gives the tooltip a native view to point at.
  const followButton = useRef<ComponentRef<typeof View>>(null)
  // Shared by both buttons: the pill behind them supplies the background, so each button drops its
  // own background and shadow.
  const inPill = { backgroundColor: 'transparent', style: styles.button } as const

  return (
    <View style={styles.area}>
      <Animated.View style={[styles.pill, isStacked && styles.stacked, aboveToasts]}>
        <FloatingActionButton
          title={t('community-hashtag:comment')}
          iconKind="comment_plus_24"
          onPress={startComment}
          {...inPill}
        />
        {!isFollowing && (
          <>
            {!isStacked && <View style={styles.line} />}
            <View ref={followButton} style={styles.button}>
              <FloatingActionButton
                title={t('community-hashtag:follow-cta')}
                iconKind="bookmark_plus_24"
                onPress={toggleHashtagFollow}
                {...inPill}
              />
            </View>
            <FollowHint from={followButton} />
          </>
        )}
      </Animated.View>
    </View>
  )
}

/** Once, on the first page of a hashtag that the user doesn't follow. */
function FollowHint({ from }: Pick<ComponentProps<typeof Tooltip>, 'from'>) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const wasShown = useAppSelector((state) => state.hashtag.headerTooltipWasShown)
  // The slice sets `headerTooltipWasShown` as soon as this action is pending, so the tooltip
  // closes without waiting for the preference to be stored.
  const close = useCallback(() => void dispatch(setCommunityHashtagHeaderTooltipWasShown()), [dispatch])

  // The bubble measures its place once, so the page must have stopped sliding.
  const [hasSettled, setHasSettled] = useState(false)
  // `hasSettled` is never set back to false. It is `isFocused` that hides the tooltip while
  // another screen covers the page; a modal would otherwise stand above that screen.
  useTrackOnSettledFocus(() => setHasSettled(true))
  const isFocused = useIsFocused()

  return (
    <Tooltip
      from={from}
      isVisible={!wasShown && hasSettled && isFocused}
      placement={PopoverPlacement.TOP}
      mode={PopoverMode.RN_MODAL}
      body={t('community-hashtag:tooltip-title')}
      onRequestClose={close}
    />
  )
}

/**
 * With `box-none` the area itself takes no touches, so the list beside the pill can still be
 * scrolled and pressed. `flexShrink` lets long titles give way within the pill's `maxWidth`.
 */
const styles = StyleSheet.create({
  area: {
    position: 'absolute',
    start: spacings.xSmall,
    end: spacings.xSmall,
    bottom: 58,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  pill: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 24,
    backgroundColor: colors.darkGray,
  },
  stacked: { flexDirection: 'column', alignItems: 'flex-start' },
  button: { flexShrink: 1, boxShadow: [] },
  line: { width: 2, height: 16, backgroundColor: colors.mediumGray },
})
