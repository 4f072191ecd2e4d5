import { Fragment, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useLogin } from '@/core/account/useLogin'
import {
  makeItemGroupSubtotalSelector,
  makeItemGroupWithAvailableItems,
  makeSortItemGroupAvailableItemsOnTop,
} from '@/core/cart/cartSelectors'
import { cart_bundle_items_make_offer_tap } from '@/core/offer/bundleEvents'
import { OfferModal } from '@/core/offer/OfferModal'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { Divider, Frame, spacings, Text, TextButton, useHorizontalMargin } from '@/design'
import type { api } from '@/schema/api'
import { isEqual } from '@/util/values'
import { CartItem } from './CartItem'
import { SellerProfileHeader } from './SellerProfileHeader'

type Group = api.CartEntry.ItemGroup
type Props = { cartItemGroup: Group; onRemove: (itemId: string) => Promise<void> }

const useGroupSelector = <Value,>(
  make: () => (state: AppState, props: { itemGroup: Group }) => Value,
  itemGroup: Group,
) => useMemoizedAppSelector(make, (state, select) => select(state, { itemGroup }), isEqual)

export function CartItemGroup({ cartItemGroup: group, onRemove }: Props) {
  const dispatch = useAppDispatch()
  const { login } = useLogin()
  const inset = useHorizontalMargin()
  const available = useGroupSelector(makeItemGroupWithAvailableItems, group).items
  const { items } = useGroupSelector(makeSortItemGroupAvailableItemsOnTop, group)
  const subtotal = useGroupSelector(makeItemGroupSubtotalSelector, group)
  const [isOffering, setIsOffering] = useState(false)
  const { bundleDetails } = group

  function makeOffer() {
    dispatch(cart_bundle_items_make_offer_tap.trackThunk({ itemIds: available.map(({ itemId }) => itemId) }))
    login(() => setIsOffering(true))
  }

  return (
    <View>
      <SellerProfileHeader sellerId={String(group.sellerId)} />
      <Frame style={inset}>
        {bundleDetails?.canMakeBundleOffer && available.length > 1 && (
          <BundleHeader count={available.length} title={bundleDetails.headerTitle} onMakeOffer={makeOffer} />
        )}
        {items.map(({ itemId, isInActiveBundleOffer }, index) => (
          <Fragment key={itemId}>
            {index > 0 && <Divider />}
            <CartItem
              itemId={itemId}
              inBundleOffer={isInActiveBundleOffer}
              inBundledItems={items.length > 1}
              onRemove={onRemove}
            />
          </Fragment>
        ))}
      </Frame>
      {available[0] && (
        <OfferModal
          itemId={available[0].itemId}
          isVisible={isOffering}
          availableBundleItems={available}
          bundleShippingFee={bundleDetails?.shippingClass?.fee}
          currentPrice={subtotal}
          onClose={() => setIsOffering(false)}
        />
      )}
    </View>
  )
}

function BundleHeader({ count, title, onMakeOffer }: { count: number; title: string; onMakeOffer: () => void }) {
  const { t } = useTranslation()
  return (
    <View style={styles.bundle}>
      <View style={styles.bundleTexts}>
        <Text typography="p2">{t('checkout:items-bundled', { count })}</Text>
        {title ? (
          <Text typography="h6" color="primary">
            {title}
          </Text>
        ) : null}
      </View>
      <TextButton kind="outlinedPrimary" size="small" title={t('offer:make-offer')} onPress={onMakeOffer} />
    </View>
  )
}

const styles = StyleSheet.create({
  bundle: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacings.tiny,
    padding: spacings.xSmall,
    paddingBottom: 0,
  },
  bundleTexts: { flexGrow: 1, flexShrink: 1 },
})
