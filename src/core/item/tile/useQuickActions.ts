/*
 * Gathers what the popover needs to know about an item and gives one function for each quick
 * action, keyed by the action's name so that the popover can call `run[selectedAction]`. Each
 * function starts its work and then sends its own tracking event, without waiting for the work to
 * succeed.
 */
import { useEffect } from 'react'
import { useLogin } from '@/core/account/useLogin'
import { addLikeItem } from '@/core/api/endpoints/item'
import { doNothingOnError } from '@/core/api/errorHandlers'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { selectIsItemLiked } from '../myLikesSlice'
import { useLikeUnlike } from '../useLikeUnlike'
import { useShareItem } from '../useShareItem'
import { useSocialShareItem } from '../useSocialShareItem'
import {
  long_press_launch,
  long_press_like,
  long_press_share,
  long_press_unlike,
  long_press_view_item,
} from './longPressEvents'

/** iOS shows no share sheet while the popover's window is still being taken down. */
const SHARE_DELAY_MS = 100

/** What the buttons of an open popover do. */
export function useQuickActions(itemId: string, onView?: () => void) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { isLoggedIn, login } = useLogin()
  const { likeItem, unlikeItem } = useLikeUnlike()
  const { share } = useShareItem()
  const { shouldUseSocialShare, isSharingMine: isMine, itemPhoto, itemName } = useSocialShareItem({ itemId })
  const isLiked = useAppSelector((state) => selectIsItemLiked(state, itemId))

  // The popover is mounted anew for each hold, so this reports each opening once and not the
  // re-renders as the finger moves.
  useEffect(() => {
    dispatch(long_press_launch.trackThunk({ itemId }))
  }, [dispatch, itemId])

  const run = {
    like() {
      // The request and the event below read `isLiked` from the same render, so they agree even if
      // the store changes in between.
      login(() => (isLiked ? unlikeItem(itemId) : likeItem(itemId)))
      dispatch((isLiked ? long_press_unlike : long_press_like).trackThunk({ itemId }))
    },
    share() {
      // Bundles take the system's share sheet. An item whose detail isn't in the store doesn't
      // count as a bundle and opens the app's own sheet.
      if (shouldUseSocialShare) {
        navigation.navigate('SocialShareBottomSheet', { type: 'item', itemId, itemPhoto, itemName, isMine })
      } else {
        setTimeout(() => share(itemId), SHARE_DELAY_MS)
      }
      dispatch(long_press_share.trackThunk({ itemId }))
      // Sharing also likes the item, silently, for a signed-in user who neither sells it nor likes
      // it yet.
      if (isLoggedIn() && !isMine && !isLiked) dispatch(addLikeItem({ id: itemId }), doNothingOnError())
    },
    view() {
      onView?.()
      dispatch(long_press_view_item.trackThunk({ itemId }))
    },
  }

  return { isLiked, isMine, run }
}
