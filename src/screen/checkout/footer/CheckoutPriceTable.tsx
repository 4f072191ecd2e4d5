import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { isOfferCheckout } from '@/core/checkout/checkoutArgs'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { makeSelectDeliverAddress } from '@/core/checkout/deliverySelectors'
import type { PaymentSummary } from '@/core/checkout/paymentSummary'
import { negative } from '@/core/format/money'
import { useFormatCurrency } from '@/core/format/numberHooks'
import type { PriceLine } from '@/core/money/PriceBreakdownEntry'
import { PriceBreakdownRow } from '@/core/money/PriceBreakdownRow'
import { type PriceBreakdownLine, PriceBreakdownTable } from '@/core/money/PriceBreakdownTable'
import { type ColorKey, spacings, Text, useGrids, useIsAccessibilityFontScale } from '@/design'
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
    { title: t('checkout:balance'), value: summary.consumeBalance, hidden: !hasBalance, Component: BalanceRow },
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
  return <TextRow title={item.title} value={useTranslation().t('checkout:sales-tax-unavailable')} />
}

function BalanceRow({ item }: { item: PriceLine }) {
  const { t } = useTranslation()
  const amount = useFormatCurrency()(item.value)
  return <TextRow title={item.title} value={t('checkout:minus-amount', { amount })} color="primary" />
}

function TextRow({ title, value, color }: { title: string; value: string; color?: ColorKey }) {
  return (
    <PriceBreakdownRow>
      <Text typography="p3" color="mediumGray">
        {title}
      </Text>
      <Text typography="p3" color={color} style={styles.value}>
        {value}
      </Text>
    </PriceBreakdownRow>
  )
}

const styles = StyleSheet.create({
  value: { flex: 1, marginStart: spacings.tiny, textAlign: 'right' },
  table: { marginTop: spacings.xSmall, marginBottom: spacings.small },
})
