import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { isOfferCheckout } from '@/core/checkout/checkoutArgs'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { makeSelectPaymentSummary } from '@/core/checkout/paymentSummary'
import { Divider, SectionTitle, spacings } from '@/design'
import { useCheckoutBalanceDetails } from '../balance/balanceHooks'
import { CheckoutApplyBalance } from '../balance/CheckoutApplyBalance'
import { useCheckoutSelector } from '../checkoutHooks'
import { CheckoutDisclaimer, OfferWhatsNextBanner, WarningView, ZipError } from './CheckoutNotices'
import { BalanceOnly, CheckoutPaymentMethod } from './CheckoutPaymentMethod'
import { CheckoutPriceTable } from './CheckoutPriceTable'
import { CheckoutShipping } from './CheckoutShipping'

export function CheckoutItemsFooter() {
  const { t } = useTranslation()
  const { args } = useCheckoutContext()
  const summary = useCheckoutSelector(makeSelectPaymentSummary)
  const balance = useCheckoutBalanceDetails()
  if (!summary) return null
  const isBalanceOnly = summary.consumeBalance > 0 && summary.amount === 0

  return (
    <View style={styles.footer}>
      <Divider width="thick" />
      <SectionTitle
        title={t(isOfferCheckout(args) ? 'checkout:order-summary-create-offer' : 'checkout:order-summary')}
      />
      {args.type !== 'lux' && <CheckoutShipping />}
      {balance && balance.maxConsumableBalance > 0 && <CheckoutApplyBalance details={balance} />}
      {isBalanceOnly ? <BalanceOnly /> : <CheckoutPaymentMethod />}
      <CheckoutPriceTable summary={summary} hasBalance={!!balance?.availableBalance} />
      <WarningView />
      <ZipError />
      <CheckoutDisclaimer />
      <OfferWhatsNextBanner />
    </View>
  )
}

const styles = StyleSheet.create({
  footer: { paddingBottom: spacings.tiny },
})
