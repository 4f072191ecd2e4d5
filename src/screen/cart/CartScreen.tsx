import { useCallback } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { GiftCardExchangeBanner } from '@/core/cart/GiftCardExchangeBanner'
import { BrazeHeaderBanner } from '@/core/content-cards/BrazeHeaderBanner'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { resetToRootScreen } from '@/core/navigation/openRoute'
import { PagedListView } from '@/core/ui/list/PagedListView'
import { ListZeroState, LoadingState, Spacer, spacings } from '@/design'
import emptyCart from '@/design/art/empty-cart.svg'
import type { api } from '@/schema/api'
import { CartItemGroup } from './CartItemGroup'
import { ProceedToCheckout } from './ProceedToCheckout'
import { SellerItemRecommendations } from './SellerItemRecommendations'
import { useCart, useRemoveCartItem } from './useCart'

const keyOf = ({ sellerId }: api.CartEntry.ItemGroup) => String(sellerId)
const GroupSpacer = () => <Spacer spacing="standard" />

export function CartScreen() {
  const cart = useCart()
  const removeItem = useRemoveCartItem()
  const recommends = useExperiment('bundle-awareness-cart-recommendation2') === BaseExperimentVariant.EXPERIMENT
  const isFilled = cart.rows.length > 0
  const renderRow = useCallback(
    (group: api.CartEntry.ItemGroup) => (
      <CartItemGroup key={group.sellerId} cartItemGroup={group} onRemove={removeItem} />
    ),
    [removeItem],
  )

  return (
    <>
      <PagedListView
        list={cart}
        keyOf={keyOf}
        renderRow={renderRow}
        empty={<EmptyCart />}
        placeholder={
          <View style={styles.spinner}>
            <LoadingState />
          </View>
        }
        contentContainerStyle={styles.content}
        ItemSeparatorComponent={GroupSpacer}
        ListHeaderComponent={isFilled ? <BrazeHeaderBanner surface={{ placement: 'cart' }} /> : null}
        ListFooterComponent={isFilled && recommends ? <SellerItemRecommendations /> : null}
      />
      {isFilled && <ProceedToCheckout />}
    </>
  )
}

function EmptyCart() {
  const { t } = useTranslation()
  return (
    <>
      <ListZeroState
        art={emptyCart}
        headline={t('cart:empty')}
        body={t('cart:empty-cart-description')}
        ctaButtonProps={{ title: t('cart:see-popular-items'), onPress: () => resetToRootScreen() }}
      />
      <GiftCardExchangeBanner trackSource="cart" style={styles.giftCards} />
    </>
  )
}

const styles = StyleSheet.create({
  content: { paddingBottom: spacings.standard },
  spinner: { alignItems: 'center', paddingTop: 3 * spacings.xLarge },
  giftCards: { marginTop: spacings.standard },
})
