import { use } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { getMyCoupons } from '@/core/api/endpoints/coupon'
import { selectMyCoupons } from '@/core/balance/myCouponsSlice'
import { getItemIdForSoleItemCheckout } from '@/core/checkout/checkoutArgs'
import { CheckoutContext } from '@/core/checkout/checkoutContext'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import { resetToRootScreen } from '@/core/navigation/openRoute'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { PagedListView } from '@/core/ui/list/PagedListView'
import { usePagedList } from '@/core/ui/list/usePagedList'
import {
  Divider,
  ListZeroState,
  LoadingStateOverlay,
  spacings,
  TextButton,
  TextField,
  useHorizontalPadding,
} from '@/design'
import emptyArt from '@/design/art/coupons-empty.svg'
import { itemIdAsKey } from '@/util/lists'
import { isEqual } from '@/util/values'
import { CouponItem } from './CouponItem'
import { type CouponPlace, makeSelectCheckoutCoupons, selectAppliedCouponIds } from './couponChoice'
import { usePromoCode } from './usePromoCode'

export function CouponsScreen() {
  const place = { ...useAppRouteParams('Coupons'), checkout: use(CheckoutContext) }
  const { bottom } = useSafeAreaInsets()
  const promo = usePromoCode(place)
  const applyCoupon = useApplyCoupon(place)
  const applicable = useMemoizedAppSelector(makeSelectCheckoutCoupons, (state, select) => select(state, place))
  const appliedIds = useAppSelector((state) => selectAppliedCouponIds(state, place), isEqual)
  const own = usePagedList({ select: selectMyCoupons, load: () => getMyCoupons(), isEnabled: !applicable })

  return (
    <>
      <PromoCodeField promo={promo} />
      <Divider />
      <PagedListView
        list={applicable ? { rows: applicable, status: 'loaded' } : own}
        keyOf={itemIdAsKey}
        renderRow={(coupon) => (
          <CouponItem coupon={coupon} isApplied={appliedIds.includes(coupon.id)} onApply={applicable && applyCoupon} />
        )}
        empty={<NoCoupons />}
        contentContainerStyle={{ paddingTop: spacings.tiny, paddingBottom: spacings.standard + bottom }}
      />
      {promo.isBusy && <LoadingStateOverlay />}
    </>
  )
}

function useApplyCoupon({ checkout, type, groupIndex = 0 }: CouponPlace) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()

  return (couponId: number) => {
    if (!checkout || !navigation.isFocused()) return
    const { id, args } = checkout
    const { applyCoupon, applyGroupCoupon } = checkoutSlice.actions
    const itemId = type === 'checkout' ? getItemIdForSoleItemCheckout(args) : undefined
    dispatch(
      itemId ? applyCoupon({ id, itemId, couponId }) : applyGroupCoupon({ id, itemGroupIndex: groupIndex, couponId }),
    )
    navigation.pop()
  }
}

function PromoCodeField({ promo }: { promo: ReturnType<typeof usePromoCode> }) {
  const { t } = useTranslation()
  return (
    <View style={[styles.promo, useHorizontalPadding()]}>
      <TextField
        kind="text"
        label={t('coupons:promo-code')}
        placeholder={t('coupons:promo-code-placeholder')}
        value={promo.code}
        helperText={promo.errorText ? { pattern: 'error', text: promo.errorText } : undefined}
        autoCapitalize="characters"
        autoCorrect={false}
        returnKeyType="done"
        trailingIcon={
          <TextButton
            kind="outlinedPrimary"
            size="small"
            title={t('common:apply')}
            disabled={!promo.canRedeem}
            onPress={promo.redeem}
          />
        }
        onChangeText={promo.change}
        onSubmitEditing={promo.redeem}
      />
    </View>
  )
}

function NoCoupons() {
  const { t } = useTranslation()
  return (
    <ListZeroState
      art={emptyArt}
      headline={t('coupons:no-coupons')}
      body={t('coupons:check-back-soon')}
      ctaButtonProps={{ title: t('coupons:continue-shopping'), onPress: () => resetToRootScreen() }}
    />
  )
}

const styles = StyleSheet.create({
  promo: { paddingTop: spacings.tiny, paddingBottom: spacings.standard },
})
