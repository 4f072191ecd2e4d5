import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import { type ItemGroup, itemIdsOf } from '@/core/checkout/checkoutState'
import { appliedGroupCoupon, makeSelectApplicableGroupCoupons } from '@/core/checkout/coupons'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { MinimizedItemList } from '@/core/item/MinimizedItemList'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import {
  colors,
  ExpandableItem,
  Icon,
  PlatformPressable,
  spacings,
  Text,
  TextButton,
  useHorizontalPadding,
  useIsAccessibilityFontScale,
} from '@/design'
import type { api } from '@/schema/api'
import { useCheckoutState } from '../checkoutHooks'
import { CheckoutDeliveryOptions } from './CheckoutDeliveryOptions'
import { CipBubble } from './CipBubble'
import { ItemCell } from './ItemCell'

type Props = { group: ItemGroup; index: number }

export function CheckoutItemGroup({ group, index }: Props) {
  const itemIds = itemIdsOf(group)
  const soleItemId = itemIds.length === 1 ? itemIds[0] : undefined
  const offerPrice = useCheckoutState(({ userSelection }) => userSelection.itemOptions[soleItemId ?? '']?.offerPrice)
  const coupon = useCheckoutState((checkout) => appliedGroupCoupon(checkout, group, index)) ?? undefined

  return (
    <View>
      {soleItemId ? (
        <ItemCell itemId={soleItemId} price={offerPrice} isTitleMultipleLines style={index === 0 && styles.first} />
      ) : (
        <CheckoutBundledItems itemIds={itemIds} />
      )}
      <CheckoutDeliveryOptions index={index} coupon={coupon} />
      {itemIds.map((itemId) => (
        <CipBubble key={itemId} itemId={itemId} />
      ))}
      <CouponRow group={group} index={index} applied={coupon} />
    </View>
  )
}

function CheckoutBundledItems({ itemIds }: { itemIds: string[] }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const listPrice = useAppSelector(({ entity }) => itemIds.reduce((sum, id) => sum + (entity.items[id]?.price ?? 0), 0))
  return (
    <ExpandableItem
      title={
        <Text typography="h6">
          {t('checkout:items-bundled', { count: itemIds.length })}
          <Text typography="p3">{`\n${t('chat:combined-list-price', { price: formatCurrency(listPrice) })}`}</Text>
        </Text>
      }
      items={itemIds.map((itemId) => <ItemCell key={itemId} itemId={itemId} style={styles.bundled} />)}
      collapsedItems={<MinimizedItemList itemIds={itemIds} itemsArePressable={false} />}
      style={styles.bundleTitle}
    />
  )
}

function CouponRow({ group, index, applied }: Props & { applied?: api.Coupon }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const padding = useHorizontalPadding()
  const isStacked = useIsAccessibilityFontScale()
  const { id } = useCheckoutContext()
  const count = useMemoizedAppSelector(
    makeSelectApplicableGroupCoupons,
    (state, select) => select(state, { id, itemGroup: group, groupIndex: index }).length,
  )
  if (count === 0) return null

  return (
    <View style={[styles.couponRow, isStacked && styles.stacked, padding]}>
      <PlatformPressable
        style={styles.coupon}
        onPress={() => navigation.navigate('Coupons', { type: 'checkout-group', groupIndex: index })}
      >
        <Icon kind="tag_16" color={colors.primary} />
        <Text typography="p3" color="primary" style={styles.couponName}>
          {applied
            ? t('checkout:coupon-row.applied', { coupon: applied.description || applied.name })
            : t('checkout:coupon-row.choose', { count })}
        </Text>
        <Icon kind="right_16" color={colors.primary} />
      </PlatformPressable>
      {applied && (
        <TextButton
          kind="textSubtle"
          size="small"
          omitPadding
          title={t('checkout:coupon-row.remove')}
          accessibilityLabel={t('checkout:coupon-row.remove-label')}
          onPress={() => dispatch(checkoutSlice.actions.resetGroupCoupon({ id, itemGroupIndex: index }))}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  first: { paddingTop: spacings.tiny },
  bundleTitle: { paddingTop: spacings.xSmall, paddingBottom: 0 },
  bundled: { paddingTop: spacings.xxSmall, paddingBottom: spacings.xxSmall },
  couponRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.xSmall,
    marginTop: -spacings.xxSmall,
    marginBottom: spacings.micro,
  },
  stacked: { flexDirection: 'column', alignItems: 'flex-start', gap: 0 },
  coupon: {
    flexGrow: 1,
    flexShrink: 1,
    maxWidth: '100%',
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.micro,
  },
  couponName: { flexShrink: 1 },
})
