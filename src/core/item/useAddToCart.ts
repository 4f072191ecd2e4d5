/*
 * Puts an item in the cart and deals with the refusals, so that a screen only supplies what
 * follows. A full cart brings a dialog that leads to the cart; other errors bring the default
 * dialog and, when the server gave a reason, a reload of the item.
 */
import { useTranslation } from 'react-i18next'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { addItemsToCart } from '@/core/cart/cartOperations'
import { makeIsItemInCartSelector } from '@/core/cart/cartSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { refreshItemDetails } from './itemOperations'
import { useItemSelector } from './itemSelectors'

type Addition = {
  itemId: string
  trackingProps: { itemDetailStateId?: string }
  /**
   * Awaited, so the promise of `addToCart` settles after it.
   */
  onSuccess?: () => void | Promise<void>
  /**
   * Called after success and failure alike, and before `onSuccess`, which makes it the place to
   * end a busy state.
   */
  onFinish?: () => void
}

export const useIsItemInCart = (itemId: string) => useItemSelector(makeIsItemInCartSelector, itemId)

export function useAddToCart() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showDialogOnError = useShowDialogOnError()

  return async function addToCart({ itemId, trackingProps, onSuccess, onFinish }: Addition) {
    const fullCart = {
      bodyText: t('cart:cart-full'),
      primaryButtonProps: { title: t('common:view-cart'), onPress: () => navigation.push('Cart', trackingProps) },
      secondaryButtonProps: { title: t('common:cancel') },
    }
    const onError: ErrorHandler = (errorResult) => {
      // An error without an answer from the API, such as a lost connection, is not a full cart and
      // says nothing about the item, so it causes no reload either.
      const isFull = errorResult.apiError?.error?.code === api.Error.Code.INSUFFICIENT_STORAGE
      showDialogOnError(isFull ? fullCart : undefined)(errorResult)
      // Sold or taken off sale meanwhile, as a rule: its page must stop offering it.
      if (errorResult.apiError?.error && !isFull) dispatch(refreshItemDetails(itemId))
    }
    const outcome = await dispatch(addItemsToCart([itemId]), onError)
    onFinish?.()
    if (addItemsToCart.fulfilled.match(outcome)) await onSuccess?.()
  }
}
