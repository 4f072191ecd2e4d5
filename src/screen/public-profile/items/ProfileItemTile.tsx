import { useTranslation } from 'react-i18next'
import { useLogin } from '@/core/account/useLogin'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { removeCartItemsByIDs } from '@/core/cart/cartOperations'
import { useExperiment } from '@/core/experiments/useExperiment'
import { hasLocalDelivery } from '@/core/item/itemDelivery'
import { ItemTile, type ItemTileProps } from '@/core/item/tile/ItemTile'
import { useAddToCart, useIsItemInCart } from '@/core/item/useAddToCart'
import { profile_quick_add_to_cart_tap, profile_quick_remove_from_cart_tap } from '@/core/offer/bundleEvents'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { colors, IconButton } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

const VARIANT_WITH_CART_BUTTONS = 3

const containsLocalDecoration = (label: api.ItemDecorationRectangle | null) => /\blocal\b/i.test(label?.text ?? '')

/** A bundle is under way with this seller, and the item could be shipped with it. */
function canJoinBundle({ entity }: AppState, itemId: string, sellerId: string) {
  const item = entity.items[itemId]
  const detail = entity.itemDetails[itemId]
  if (!item || !detail || containsLocalDecoration(item.itemDecorationRectangle) || hasLocalDelivery(detail))
    return false
  return !!entity.userProfiles[sellerId]?.numberOfItemsInMyCart && item.status === api.Item.Status.ON_SALE
}

export function ProfileItemTile({ sellerId, ...tileProps }: ItemTileProps & { sellerId: string }) {
  const { itemId } = tileProps
  const { isBusy, run } = useBusyAction()
  const isOffered = useExperiment('bundle-awareness-on-profile') === VARIANT_WITH_CART_BUTTONS
  const hasButton = useAppSelector((state) => isOffered && canJoinBundle(state, itemId, sellerId))
  return (
    <ItemTile
      {...tileProps}
      showLoadingOverlay={isBusy}
      cornerButton={hasButton && <ItemTileCartButton itemId={itemId} isBusy={isBusy} run={run} />}
    />
  )
}

function ItemTileCartButton({ itemId, isBusy, run }: { itemId: string } & ReturnType<typeof useBusyAction>) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { login } = useLogin()
  const addToCart = useAddToCart()
  const showDialogOnError = useShowDialogOnError()
  const isInCart = useIsItemInCart(itemId)

  async function toggle() {
    dispatch((isInCart ? profile_quick_remove_from_cart_tap : profile_quick_add_to_cart_tap).trackThunk({ itemId }))
    if (isInCart) await dispatch(removeCartItemsByIDs([itemId]), showDialogOnError())
    else await addToCart({ itemId, trackingProps: {} })
  }

  return (
    <IconButton
      type={{ name: 'withBackground', style: 'filledGray', size: 'small' }}
      iconKind={isInCart ? 'minus_24' : 'plus_24'}
      iconColor={colors.darkGray}
      disabled={isBusy}
      accessibilityLabel={t(isInCart ? 'cart:a11y.remove-cart-item' : 'cart:a11y.add-cart-item')}
      onPress={() => login(() => run(toggle))}
    />
  )
}
