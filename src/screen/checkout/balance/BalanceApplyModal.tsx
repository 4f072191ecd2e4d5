import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Keyboard, StyleSheet, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import { checkout_page_balance_component_apply } from '@/core/checkout/events/checkoutEvents'
import type { CheckoutBalanceDetails } from '@/core/checkout/paymentSummary'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { CurrencyInput } from '@/core/money/CurrencyInput'
import { useAppDispatch } from '@/core/store/hooks'
import {
  CloseButton,
  colors,
  ErrorText,
  Modal,
  PlatformKeyboardAvoidingView,
  spacings,
  Text,
  TextButton,
} from '@/design'
import { useBalanceValidationErrorString, useCheckoutBalanceDetails } from './balanceHooks'

type Props = { isVisible: boolean; onDismiss: () => void }

export function BalanceApplyModal({ isVisible, onDismiss }: Props) {
  const details = useCheckoutBalanceDetails()
  if (!details) return null

  function close() {
    Keyboard.dismiss()
    onDismiss()
  }

  return (
    <Modal isVisible={isVisible} hasBackdrop style={styles.window} onBackdropPress={close} onBackButtonPress={close}>
      <PlatformKeyboardAvoidingView behavior="padding">
        <SafeAreaView edges={['bottom']} style={styles.sheet}>
          <BalanceForm details={details} onDone={close} />
          <CloseButton color={colors.mediumGray} style={styles.close} onPress={close} />
        </SafeAreaView>
      </PlatformKeyboardAvoidingView>
    </Modal>
  )
}

/** Mounted anew with each showing, so it always starts from the largest amount. */
function BalanceForm({ details, onDone }: { details: CheckoutBalanceDetails; onDone: () => void }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const formatCurrency = useFormatCurrency()
  const { id } = useCheckoutContext()
  const [isEditing, setIsEditing] = useState(false)
  const [typed, setTyped] = useState<number>()
  const validationError = useBalanceValidationErrorString({ balance: typed })
  const balance = isEditing ? (typed ?? 0) : details.maxConsumableBalance
  const canApply = balance > 0 && !validationError

  function apply() {
    if (!canApply) return
    dispatch(checkoutSlice.actions.applyBalance({ id, balance }))
    dispatch(checkout_page_balance_component_apply.trackThunk())
    onDone()
  }

  return (
    <View style={styles.form}>
      <Text typography="h4" accessibilityRole="header" style={styles.title}>
        {t('checkout:balance-apply.title', { balance: formatCurrency(details.availableBalance) })}
      </Text>
      <Text typography="p3" color="mediumGray" style={styles.centered}>
        {t('checkout:balance-apply.amount', { amount: formatCurrency(details.requiredPaymentBeforeBalance) })}
      </Text>
      <View style={styles.amount}>
        {isEditing ? (
          <CurrencyInput
            autoFocus
            centered
            enablesReturnKeyAutomatically
            typography="h0"
            value={typed}
            onChangeValue={(amount) => setTyped(amount ?? undefined)}
            onSubmitEditing={apply}
          />
        ) : (
          <Text typography="h0" style={styles.centered}>
            {formatCurrency(balance)}
          </Text>
        )}
        {validationError && (
          <ErrorText typography="p4" style={styles.centered}>
            {validationError}
          </ErrorText>
        )}
      </View>
      <TextButton kind="filledPrimary" title={t('checkout:balance-apply.apply')} disabled={!canApply} onPress={apply} />
      {!isEditing && (
        <TextButton kind="text" title={t('checkout:balance-apply.edit')} onPress={() => setIsEditing(true)} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  window: { justifyContent: 'flex-end' },
  sheet: { borderTopLeftRadius: 8, borderTopRightRadius: 8, backgroundColor: colors.white },
  close: { position: 'absolute', top: spacings.xSmall, end: spacings.tiny },
  form: { padding: spacings.xSmall, paddingTop: spacings.standard, gap: spacings.tiny },
  title: { textAlign: 'center', marginHorizontal: spacings.medium },
  centered: { textAlign: 'center' },
  amount: { marginVertical: spacings.xSmall, gap: spacings.micro },
})
