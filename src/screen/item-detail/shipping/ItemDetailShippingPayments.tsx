/*
 * Puts together the section on shipping and payments: the ways of delivery, the area the item
 * ships from, the backend's banners and the accepted payment methods. The shipping parts read
 * their data from the store by item id, whereas the payment marks depend on the app's list of
 * supported methods and on a flag from the parent. The banners bring their own side margin, so
 * they stay outside the body wrapper that insets the payment part.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { makeSelectItemDetails, useItemSelector } from '@/core/item/itemSelectors'
import { makeSelectShippingFromAreasWithId } from '@/core/master/masterSelectors'
import { PaymentMethodIcon } from '@/core/payment/PaymentMethodIcon'
import { getAvailableSupportedPaymentMethodTypes } from '@/core/payment/paymentKinds'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { Divider, InfoListItem, SectionTitle, Spacer, spacings, Text } from '@/design'
import type { api } from '@/schema/api'
import { ItemDetailItemDetailsBodyWrapper } from '../sections/ItemDetailItemDetailsBodyWrapper'
import { ItemDetailServiceBanner } from '../sections/ItemDetailServiceBanner'
import { ItemDetailShippingItem } from './ItemDetailShippingItem'

type Props = { content: api.ItemDetailShippingPaymentsContent; isQuadpayEligible: boolean }

export function ItemDetailShippingPayments({ content: { itemId, shippingBanners }, isQuadpayEligible }: Props) {
  const { t } = useTranslation()
  return (
    <>
      <SectionTitle title={t('item-detail:shipping-payments')} />
      <ItemDetailShippingItem itemId={itemId} />
      <ItemDetailShippingFromItem itemId={itemId} />
      <Spacer spacing="tiny" />
      {shippingBanners.map((banner, position) => (
        <ItemDetailServiceBanner key={position} content={banner} />
      ))}
      <ItemDetailItemDetailsBodyWrapper style={styles.payments}>
        <Divider style={styles.divider} />
        <ItemDetailPaymentMethodsItem isQuadpayEligible={isQuadpayEligible} />
        <Text typography="p4" color="mediumGray">
          {t('shipping:payment-information-secure')}
        </Text>
      </ItemDetailItemDetailsBodyWrapper>
    </>
  )
}

function ItemDetailShippingFromItem({ itemId }: { itemId: string }) {
  const { t } = useTranslation()
  const detail = useItemSelector(makeSelectItemDetails, itemId)
  // The area id is part of the item's details, so the lookup waits for them. Until then the
  // selector returns undefined, and the hook itself still runs on every render.
  const area = useMemoizedAppSelector(
    makeSelectShippingFromAreasWithId,
    (state, select) => detail && select(state, { id: detail.shippingFromAreaId }),
  )
  // Covers details that are not loaded as well as an id without a matching area; in both cases the
  // row is left out.
  if (!area) return null

  return (
    <InfoListItem
      kind="horizontal"
      verticalPaddingKind="small"
      title={t('item-detail:ships-from')}
      body={<Text typography="p2">{area.name}</Text>}
    />
  )
}

/**
 * Draws a mark for each method the app supports in general, not for what this seller or item
 * accepts. One type depends on the item's eligibility and is skipped when the flag is false; React
 * ignores the false that the map then returns.
 */
function ItemDetailPaymentMethodsItem({ isQuadpayEligible }: Pick<Props, 'isQuadpayEligible'>) {
  const { t } = useTranslation()
  const types = getAvailableSupportedPaymentMethodTypes({ name: 'general' })
  return (
    <>
      <Text typography="h6">{t('item-detail:payments')}</Text>
      <View style={styles.marks}>
        {types.map((type) => (isQuadpayEligible || type !== 'quadpay') && <PaymentMethodIcon key={type} type={type} />)}
      </View>
    </>
  )
}

/**
 * The marks wrap onto further lines on narrow screens, with the same gap between lines as between
 * marks.
 */
const styles = StyleSheet.create({
  payments: { gap: spacings.tiny, paddingBottom: spacings.xSmall },
  divider: { marginBottom: spacings.tiny },
  marks: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.tiny },
})
