/*
 * Works out what the purchase button of an item page says and does. The cart check, the shipping
 * details and the bottom bar's actions are read at render, and both the title and the handler are
 * built from them, so label and action change together. Each route opened from here also gets the
 * `itemDetailStateId` of the page it came from.
 */
import { useTranslation } from 'react-i18next'
import { useLogin } from '@/core/account/useLogin'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { makeSelectBottomBar, makeSelectShippingDetails, useItemSelector } from '@/core/item/itemSelectors'
import { useAddToCart, useIsItemInCart } from '@/core/item/useAddToCart'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useToast } from '@/core/ui/toast/useToast'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

export function usePurchaseItemFlow({ itemId }: { itemId: string }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { login } = useLogin()
  const { showToast } = useToast()
  const { run } = useBusyAction()
  const addToCart = useAddToCart()
  const trackingProps = { itemDetailStateId: useItemDetailContext().itemDetailState.id }
  const isInCart = useIsItemInCart(itemId)
  const { localDeliveryInfo, standardShippingInfo } = useItemSelector(makeSelectShippingDetails, itemId)
  const actions = useItemSelector(makeSelectBottomBar, itemId)?.actions
  // With no bottom bar for the item this is undefined, which counts as false: title and action
  // both fall back to adding to the cart.
  const isBuyingNow = actions?.includes(api.ItemDetailBottomBarComponent.Action.Action_BUY_NOW)

  const openCart = () => navigation.navigate('Cart', trackingProps)
  const confirmAddition = () =>
    showToast(t('cart:added-to-cart'), 'dark', { data: { cta: { label: t('cart:go-to-cart'), onPress: openCart } } })

  function buyWithShipping() {
    if (!isBuyingNow) return run(() => addToCart({ itemId, trackingProps, onSuccess: confirmAddition }))
    navigation.navigate('CheckoutStack', { type: 'buy-now', itemId, delivery: { kind: 'standard' }, ...trackingProps })
  }

  // The order of the checks is the rule. An item already in the cart is not added again, and
  // standard shipping wins when local delivery is offered too. Only the shipping branch goes
  // through `login` here.
  function startPurchaseItemFlow() {
    if (isInCart) openCart()
    else if (standardShippingInfo) login(buyWithShipping)
    else if (localDeliveryInfo) navigation.navigate('ItemDetailLocalCheckoutBottomSheet', { itemId, ...trackingProps })
    else showToast(t('item-detail:not-available'))
  }

  const purchaseTitle = t(isBuyingNow ? 'item-detail:buy-now' : 'item-detail:add-to-cart')
  return { actionTitle: isInCart ? t('common:view-cart') : purchaseTitle, startPurchaseItemFlow }
}
