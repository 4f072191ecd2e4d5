/*
 * Sends a like on the user's behalf, with a tracking event that marks it as automatic. Errors are
 * swallowed, because the user never asked for the like and should not hear of its failure.
 */
import { addLikeItem } from '@/core/api/endpoints/item'
import { doNothingOnError } from '@/core/api/errorHandlers'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { item_like } from './itemEvents'
import { selectIsItemLiked } from './myLikesSlice'

/** Silently likes an item for a buyer who starts to buy it or writes to its seller. */
export function useAutoLike() {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const isSwitchedOff = useExperiment('app-remove-auto-like') === BaseExperimentVariant.EXPERIMENT

  function autoLike({ itemId, itemDetailContextId }: { itemId: string; itemDetailContextId?: string }) {
    // Read at the moment of the call and not through a selector: `useNavigateToChat` calls this
    // right after a login, when the values of the last render could still lack the user.
    const state = store.getState()
    const userId = state.auth.currentUserID
    const item = state.entity.items[itemId]
    // Needs a signed-in user and a known item, and skips the user's own items and those already
    // liked.
    if (isSwitchedOff || !userId || !item || item.sellerId === userId || selectIsItemLiked(state, itemId)) return
    const likeType = api.TrackRequest.LikeType.LIKE_AUTO
    dispatch(item_like.trackThunk({ itemId, likeType, itemDetailStateId: itemDetailContextId, isAutoLike: true }))
    dispatch(addLikeItem({ id: itemId }), doNothingOnError())
  }

  return { autoLike }
}
