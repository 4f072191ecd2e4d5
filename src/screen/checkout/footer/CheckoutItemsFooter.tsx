import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getItemIdForSoleItemCheckout, isOfferCheckout } from '@/core/checkout/checkoutArgs'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { makeSelectPaymentSummary } from '@/core/checkout/paymentSummary'
import { Divider, ListDivider, SectionTitle, spacings } from '@/design'
import { useCheckoutBalanceDetails } from '../balance/balanceHooks'
import { CheckoutApplyBalance } from '../balance/CheckoutApplyBalance'
import { useCheckoutSelector } from '../checkoutHooks'
import { CheckoutDeliveryDetails } from '../local/CheckoutDeliveryDetails'
import { CheckoutLocalDeliveryDetails } from '../local/CheckoutLocalDeliveryDetails'
import { LocalFastCheckoutTos } from '../local/LocalFastCheckoutTos'
import { useAreFurnitureDeliveryDetailsRequired, useIsLocalFastCheckoutEnabled } from '../local/localCheckoutHooks'
import { CheckoutDisclaimer, OfferWhatsNextBanner, WarningView, ZipError } from './CheckoutNotices'
import { BalanceOnly, CheckoutPaymentMethod } from './CheckoutPaymentMethod'
import { CheckoutPriceTable } from './CheckoutPriceTable'
import { CheckoutShipping } from './CheckoutShipping'

export function CheckoutItemsFooter() {
  const { t } = useTranslation()
  const { args } = useCheckoutContext()
  const summary = useCheckoutSelector(makeSelectPaymentSummary)
  const balance = useCheckoutBalanceDetails()
  const isLocalFast = useIsLocalFastCheckoutEnabled()
  const furnitureId = useAreFurnitureDeliveryDetailsRequired() && getItemIdForSoleItemCheckout(args)
  if (!summary) return null
  const isBalanceOnly = summary.consumeBalance > 0 && summary.amount === 0

  return (
    <View style={styles.footer}>
      {furnitureId && (
        <>
          <ListDivider />
          <CheckoutDeliveryDetails itemId={furnitureId} />
        </>
      )}
      {isLocalFast && (
        <>
          <Divider width="thick" style={styles.bandAboveDetails} />
          <CheckoutLocalDeliveryDetails />
        </>
      )}
      <Divider width="thick" />
      <SectionTitle
        title={t(isOfferCheckout(args) ? 'checkout:order-summary-create-offer' : 'checkout:order-summary')}
      />
      {args.type !== 'lux' && <CheckoutShipping />}
      {balance && balance.maxConsumableBalance > 0 && <CheckoutApplyBalance details={balance} />}
      {isBalanceOnly ? <BalanceOnly /> : <CheckoutPaymentMethod />}
      <CheckoutPriceTable summary={summary} hasBalance={!!balance?.availableBalance} />
      {isLocalFast && <LocalFastCheckoutTos />}
      <WarningView />
      <ZipError />
      <CheckoutDisclaimer />
      <OfferWhatsNextBanner />
    </View>
  )
}

const styles = StyleSheet.create({
  footer: { paddingBottom: spacings.tiny },
  bandAboveDetails: { marginBottom: spacings.tiny },
})
