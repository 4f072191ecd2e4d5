import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import type { TrackEvent } from '@/core/analytics/createTrackEvent'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import {
  checkout_page_balance_component_custom_tap,
  checkout_page_balance_component_max_tap,
  checkout_page_balance_component_none_tap,
  checkout_page_balance_component_view,
} from '@/core/checkout/events/checkoutEvents'
import type { CheckoutBalanceDetails } from '@/core/checkout/paymentSummary'
import { negative } from '@/core/format/money'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { PriceBreakdownRow } from '@/core/money/PriceBreakdownRow'
import { useAppDispatch } from '@/core/store/hooks'
import { ActionChip, ErrorText, ListDivider, SectionTitle, spacings, Text, useHorizontalPadding } from '@/design'
import { BalanceApplyModal } from './BalanceApplyModal'
import { useBalanceValidationErrorString } from './balanceHooks'

type Props = { details: CheckoutBalanceDetails }

export function CheckoutApplyBalance({ details }: Props) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  useViewEvent(checkout_page_balance_component_view)

  return (
    <View>
      <SectionTitle title={t('checkout:balance-apply.payment')} />
      <View style={[styles.section, useHorizontalPadding()]}>
        <View style={styles.lines}>
          <Text typography="h6">{t('checkout:balance-apply.use-your-balance')}</Text>
          <Text typography="p4" color="mediumGray">
            {t('checkout:balance-apply.balance-available', { balance: formatCurrency(details.availableBalance) })}
          </Text>
        </View>
        <OptionList details={details} />
        <PriceBreakdown details={details} />
      </View>
      <ListDivider />
    </View>
  )
}

function OptionList({ details: { consumeBalance, maxConsumableBalance, customBalanceIsApplied } }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const formatCurrency = useFormatCurrency()
  const { id } = useCheckoutContext()
  const validationError = useBalanceValidationErrorString({ balance: consumeBalance })
  const [isModalVisible, setIsModalVisible] = useState(false)

  const fixedChoice = (label: string, balance: number, event: TrackEvent) => (
    <ActionChip
      chipKind="choice"
      design={{ kind: 'labelOnly', label }}
      selected={consumeBalance === balance}
      onPress={() => {
        dispatch(checkoutSlice.actions.applyBalance({ id, balance }))
        dispatch(event.trackThunk())
      }}
    />
  )
  const customLabel = customBalanceIsApplied ? formatCurrency(consumeBalance) : t('checkout:balance-apply.custom')

  return (
    <View style={styles.lines}>
      <View style={styles.chips}>
        {fixedChoice(
          formatCurrency(maxConsumableBalance),
          maxConsumableBalance,
          checkout_page_balance_component_max_tap,
        )}
        {fixedChoice(t('checkout:balance-apply.none'), 0, checkout_page_balance_component_none_tap)}
        <ActionChip
          chipKind="choice"
          design={{ kind: 'iconLabel', icon: 'edit_16', label: customLabel }}
          selected={customBalanceIsApplied}
          onPress={() => {
            setIsModalVisible(true)
            dispatch(checkout_page_balance_component_custom_tap.trackThunk())
          }}
        />
      </View>
      {validationError && <ErrorText typography="p4">{validationError}</ErrorText>}
      <BalanceApplyModal isVisible={isModalVisible} onDismiss={() => setIsModalVisible(false)} />
    </View>
  )
}

function PriceBreakdown({ details: { consumeBalance, requiredPaymentBeforeBalance } }: Props) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  return (
    <View style={styles.lines}>
      <PriceBreakdownRow>
        <Text typography="p3" color="mediumGray">
          {t('checkout:balance-apply.balance')}
        </Text>
        <Text typography="p3" color="primary">
          {formatCurrency(negative(consumeBalance))}
        </Text>
      </PriceBreakdownRow>
      <PriceBreakdownRow>
        <Text typography="h6">{t('checkout:balance-apply.you-now-pay')}</Text>
        <Text typography="h6">{formatCurrency(requiredPaymentBeforeBalance - consumeBalance)}</Text>
      </PriceBreakdownRow>
    </View>
  )
}

const styles = StyleSheet.create({
  section: { paddingVertical: spacings.xSmall, gap: spacings.xSmall },
  lines: { gap: spacings.micro },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.tiny },
})
