import { useCallback } from 'react'
import { useTranslation } from 'react-i18next'
import { useTrackOnSettledFocus } from '@/core/analytics/useViewEvent'
import { logOnError } from '@/core/api/logOnError'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { cart_item_delete, cart_view } from '@/core/cart/cartEvents'
import { openUserCart, removeCartItemsByIDs } from '@/core/cart/cartOperations'
import { updateLastCartInteraction } from '@/core/cart/cartPreferences'
import { selectCartItemGroups } from '@/core/cart/cartSelectors'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { LoadStatus } from '@/core/store/loadable'
import type { AppState } from '@/core/store/types'
import { useFocusEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { useHasRowJustLeft } from '@/core/ui/list/useHasRowJustLeft'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { animateNextLayout } from '@/design'
import { isEqual } from '@/util/values'

const selectSize = (state: AppState) => state.cart.sortedCartItemIds.length

/** The cart's groups as a list, opened anew whenever the screen is shown. */
export function useCart() {
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const isSignedIn = !!useAppSelector(selectCurrentUserID)
  const groups = useAppSelector(selectCartItemGroups, isEqual)
  const hasItems = useAppSelector(selectSize) > 0
  const opening = useLoadable({
    select: (state) => state.cart.opening,
    load: openUserCart,
    isEnabled: isSignedIn,
    // An empty cart's list shows the failure itself.
    onError: groups.length > 0 ? showDialogOnError() : logOnError,
  })

  useTrackOnSettledFocus(() => isSignedIn && dispatch(cart_view.trackThunk()))
  useFocusEffectWithAutoCleanup(({ dispatchWAC }) => void dispatchWAC(updateLastCartInteraction()))

  let status: LoadStatus = isSignedIn ? opening.status : 'loaded'
  // Items were added to an empty cart, and their groups are on the way.
  if (status === 'refreshing' && hasItems) status = 'loading'
  return { rows: groups, status, isRefreshing: opening.isRefreshing, refresh: isSignedIn ? opening.refresh : undefined }
}

export function useRemoveCartItem() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()
  const hasRowJustLeft = useHasRowJustLeft(useAppSelector(selectSize))

  return useCallback(
    async (itemId: string) => {
      if (hasRowJustLeft()) return
      dispatch(cart_item_delete.trackThunk({ itemId }))
      animateNextLayout()
      await dispatch(removeCartItemsByIDs([itemId]), showToastOnError({ message: t('cart:remove-failed') }))
    },
    [dispatch, hasRowJustLeft, showToastOnError, t],
  )
}
