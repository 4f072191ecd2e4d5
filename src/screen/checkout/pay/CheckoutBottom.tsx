import { useIsFocused } from '@react-navigation/native'
import { useLayoutEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { isOfferCheckout } from '@/core/checkout/checkoutArgs'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import {
  makeAreFurnitureDeliveryDetailsMissing,
  makeSelectCheckoutExecuteButtonDisabled,
  makeSelectCheckoutItemIds,
  makeSelectCheckoutPaymentType,
} from '@/core/checkout/checkoutSelectors'
import { PaymentType } from '@/core/checkout/checkoutState'
import { makeSelectPaymentSummary, type PaymentSummary } from '@/core/checkout/paymentSummary'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { PriceBreakdownRow } from '@/core/money/PriceBreakdownRow'
import { ApplePayButton } from '@/core/payment/ApplePayButton'
import { Divider, spacings, Text, TextButton, useHorizontalPadding } from '@/design'
import { useCheckoutSelector, useIsLoadingCheckoutScreen } from '../checkoutHooks'
import { CheckoutCvvVerificationDialog } from './CheckoutCvvVerificationDialog'
import { CheckoutVenmoTokenExpiredDialog } from './CheckoutVenmoTokenExpiredDialog'
import { usePaymentFlows } from './usePaymentFlows'

export function CheckoutBottom() {
  const formatCurrency = useFormatCurrency()
  const padding = useHorizontalPadding()
  const paddingBottom = useSafeAreaInsets().bottom + spacings.tiny
  const summary = useCheckoutSelector(makeSelectPaymentSummary)
  const title = useBottomTitle()
  if (!summary) return null

  return (
    <View>
      <Divider />
      <View style={[styles.bar, padding, { paddingBottom }]}>
        <PriceBreakdownRow>
          <Text typography="p2">{title}</Text>
          <Text typography="h4">{formatCurrency(summary.amount)}</Text>
        </PriceBreakdownRow>
        <CheckoutButton summary={summary} />
      </View>
    </View>
  )
}

function useBottomTitle() {
  const { t } = useTranslation()
  const count = useCheckoutSelector(makeSelectCheckoutItemIds).length
  return count > 0 ? t('checkout:total', { count }) : t('checkout:total-default')
}

function CheckoutButton({ summary }: { summary: PaymentSummary }) {
  const { t } = useTranslation()
  const { args } = useCheckoutContext()
  const paymentType = useCheckoutSelector(makeSelectCheckoutPaymentType)
  const isIncomplete = useCheckoutSelector(makeSelectCheckoutExecuteButtonDisabled)
  // Apple Pay brings an address of its own, so it waits for nothing else.
  const areDetailsMissing = useCheckoutSelector(makeAreFurnitureDeliveryDetailsMissing)
  const isPriceOld = useIsLoadingCheckoutScreen()
  const isPressable = !isIncomplete && !isPriceOld
  const pressableSince = useTimeOfTurning(useIsFocused() && isPressable)
  const { initiateCheckout, cvvDialog, venmoDialog } = usePaymentFlows(summary, pressableSince)
  const pay = () => initiateCheckout(paymentType)

  return (
    <>
      {paymentType === PaymentType.APPLE_PAY ? (
        <ApplePayButton buttonType="buy" disabled={areDetailsMissing || isPriceOld} onPress={pay} />
      ) : (
        <TextButton
          kind="filledPrimary"
          title={t(isOfferCheckout(args) ? 'checkout:send-offer' : 'checkout:place-order')}
          disabled={!isPressable}
          onPress={pay}
        />
      )}
      <CheckoutCvvVerificationDialog {...cvvDialog} />
      <CheckoutVenmoTokenExpiredDialog {...venmoDialog} />
    </>
  )
}

/** When it last became true. */
function useTimeOfTurning(isTrue: boolean) {
  const time = useRef(0)
  useLayoutEffect(() => {
    if (isTrue) time.current = Date.now()
  }, [isTrue])
  return time
}

const styles = StyleSheet.create({
  bar: { paddingTop: spacings.xxSmall, gap: spacings.xxSmall },
})
