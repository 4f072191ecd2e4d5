import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { isOfferCheckout } from '@/core/checkout/checkoutArgs'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { makeSelectDeliverAddress } from '@/core/checkout/deliverySelectors'
import type { PaymentSummary } from '@/core/checkout/paymentSummary'
import { negative } from '@/core/format/money'
import type { PriceLine } from '@/core/money/PriceBreakdownEntry'
import { PriceBreakdownRow } from '@/core/money/PriceBreakdownRow'
import { type PriceBreakdownLine, PriceBreakdownTable } from '@/core/money/PriceBreakdownTable'
import { spacings, Text, useGrids, useIsAccessibilityFontScale } from '@/design'
import { useCheckoutSelector } from '../checkoutHooks'

type Props = { summary: PaymentSummary; hasBalance: boolean }

const INDENT = 100

export function CheckoutPriceTable({ summary, hasBalance }: Props) {
  const { t } = useTranslation()
  const { margin } = useGrids()
  const needsWholeWidth = useIsAccessibilityFontScale()
  const { args } = useCheckoutContext()
  const hasAddress = !!useCheckoutSelector(makeSelectDeliverAddress)
  const isOffer = isOfferCheckout(args)
  const isLux = args.type === 'lux'

  const charge = (title: string, value: number) => ({ title, value, valueColor: 'darkGray' }) as const
  const deduction = (title: string, value: number) =>
    ({ title, value: negative(value), valueColor: 'primary', hidden: value === 0 }) as const
  const lines: PriceBreakdownLine[] = [
    charge(t(isOffer ? 'checkout:subtotal-create-offer' : 'checkout:subtotal'), summary.subtotal),
    deduction(t('checkout:coupon'), summary.couponDiscount),
    { ...charge(t('checkout:shipping'), summary.shippingFee), hidden: isLux },
    {
      ...charge(t('checkout:sales-tax'), summary.salesTax),
      Component: hasAddress || isLux ? undefined : UnknownTaxRow,
    },
    deduction(t('checkout:credit'), summary.consumeCredit),
    { ...deduction(t('checkout:balance'), summary.consumeBalance), hidden: !hasBalance },
    {
      ...charge(t(isOffer ? 'checkout:if-seller-accepts-you-pay' : 'checkout:you-pay'), summary.amount),
      titleColor: 'darkGray',
      valueTypography: 'h3',
    },
  ]

  const indent = { marginStart: needsWholeWidth ? margin : INDENT, marginEnd: margin }
  return <PriceBreakdownTable data={lines} style={[styles.table, indent]} />
}

function UnknownTaxRow({ item }: { item: PriceLine }) {
  const { t } = useTranslation()
  return (
    <PriceBreakdownRow>
      <Text typography="p3" color="mediumGray">
        {item.title}
      </Text>
      <Text typography="p3" style={styles.value}>
        {t('checkout:sales-tax-unavailable')}
      </Text>
    </PriceBreakdownRow>
  )
}

const styles = StyleSheet.create({
  value: { flex: 1, marginStart: spacings.tiny, textAlign: 'right' },
  table: { marginTop: spacings.xSmall, marginBottom: spacings.small },
})
