/*
 * Draws the form for entering a new payment card and the billing address that goes with it. The
 * texts, validity flags and actions come from useAddCardForm, so the screen itself holds only the
 * refs that link the inputs. Typed text goes up through the change functions and comes back,
 * reshaped, as the value of the same input. The address is not picked here: its row opens the
 * address list, and the result arrives through the hook.
 */
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AddressLines } from '@/core/address/AddressLines'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { PaymentMethodIcon } from '@/core/payment/PaymentMethodIcon'
import { ErrorBanner } from '@/core/ui/ErrorBanner'
import { FieldPair } from '@/core/ui/FieldPair'
import { FormScreen } from '@/core/ui/FormScreen'
import {
  colors,
  Icon,
  LabeledTextInput,
  ListItem,
  PlatformPressable,
  spacings,
  Text,
  TextButton,
  type TextInputHandle,
} from '@/design'
import type { api } from '@/schema/api'
import { useAddCardForm } from './useAddCardForm'

export function PaymentMethodAddCardScreen() {
  const { t } = useTranslation()
  const form = useAddCardForm()
  const { texts, isValid, kind } = form
  // These refs are passed as nextInput to chain the fields: number to expiration, expiration to
  // CVV. The CVV input is the last and names no successor.
  const expirationInput = useRef<TextInputHandle>(null)
  const cvvInput = useRef<TextInputHandle>(null)

  // The two messages about the number exclude each other: an invalid number gives the field error,
  // while the banner needs a valid number for which no kind was found. The CVV error is held back
  // until there is a kind, because the length it quotes depends on the card number.
  return (
    <FormScreen
      isBusy={form.isBusy}
      footer={
        <TextButton kind="filledPrimary" title={t('payment:add-card.add')} disabled={!form.canAdd} onPress={form.add} />
      }
    >
      <LabeledTextInput
        title={t('payment:add-card.number')}
        value={texts.number}
        errorMessage={isValid.number ? undefined : t('payment:add-card.number-error')}
        end={kind && <PaymentMethodIcon type={kind} style={styles.brand} />}
        keyboardType="number-pad"
        autoComplete="cc-number"
        nextInput={expirationInput}
        onChangeText={form.changeNumber}
      />
      {isValid.number && !kind && <ErrorBanner message={t('payment:add-card.brand-not-accepted')} />}
      <FieldPair>
        <LabeledTextInput
          ref={expirationInput}
          title={t('payment:add-card.expiration')}
          placeholder={t('payment:add-card.expiration-placeholder')}
          value={texts.expiration}
          errorMessage={isValid.expiration ? undefined : t('payment:add-card.expiration-error')}
          keyboardType="number-pad"
          autoComplete="cc-exp"
          nextInput={cvvInput}
          onChangeText={form.changeExpiration}
        />
        <LabeledTextInput
          ref={cvvInput}
          title={t('payment:add-card.cvv')}
          value={texts.cvv}
          errorMessage={isValid.cvv || !kind ? undefined : t('payment:add-card.cvv-error', { length: form.cvvLength })}
          keyboardType="number-pad"
          autoComplete="cc-csc"
          secureTextEntry
          onChangeText={form.changeCvv}
        />
      </FieldPair>
      <BillingAddress address={form.address} />
    </FormScreen>
  )
}

/**
 * Shows the address that will be sent with the card, or an invitation to choose one when the hook
 * found none. The row opens the address list in both cases. Without an address the add button
 * stays disabled, since the card needs the address id.
 */
function BillingAddress({ address }: { address?: api.DeliverAddress }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const invitation = (
    <Text typography="h5" color="primary">
      {t('payment:add-card.choose-address')}
    </Text>
  )

  return (
    <View>
      <Text typography="h6" color="black">
        {t('payment:add-card.billing-address')}
      </Text>
      <PlatformPressable style={styles.fullWidth} onPress={() => navigation.navigate('AddressList')}>
        <ListItem
          style={styles.address}
          bodyContent={address ? <AddressLines address={address} /> : invitation}
          endContent={<Icon kind="right_24" color={colors.mediumGray} style={styles.arrow} />}
        />
      </PlatformPressable>
    </View>
  )
}

/**
 * The negative margins widen the address row by spacings.xSmall on both sides and shift its arrow
 * towards the end edge, against the padding around them.
 */
const styles = StyleSheet.create({
  brand: { marginStart: spacings.tiny },
  fullWidth: { marginHorizontal: -spacings.xSmall },
  address: { paddingVertical: spacings.xxSmall },
  arrow: { marginEnd: -spacings.tiny },
})
