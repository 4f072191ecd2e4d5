import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { LoadProblem } from '@/core/delivery/setup/LoadProblem'
import { LocalDefaultAddress } from '@/core/delivery/setup/LocalDefaultAddress'
import { LocalTrustAndVerification } from '@/core/delivery/setup/LocalTrustAndVerification'
import { CheckoutLocalTos } from '@/core/delivery/terms/CheckoutLocalTos'
import { FormScreen, fullWidthForm } from '@/core/ui/FormScreen'
import { Divider, ErrorText, spacings, TextButton, useHorizontalPadding } from '@/design'
import { FastCheckoutDeliveryDetailsEditMode } from '../routes'
import { CheckoutLocalOptionBlocks } from './CheckoutLocalOptionBlocks'
import { LocalFastCheckoutDeliveryDetails } from './LocalFastCheckoutDeliveryDetails'
import { useLocalSettings } from './useLocalSettings'

export function CheckoutLocalSettingsScreen() {
  const { t } = useTranslation()
  const padding = useHorizontalPadding()
  const { isFast, isLoading, problem, hasTerms, form, terms, showErrors, missingText, next } = useLocalSettings()

  const footer = (
    <>
      {missingText && <ErrorText style={styles.missing}>{missingText}</ErrorText>}
      <TextButton kind="filledPrimary" title={t('common:next')} disabled={isLoading || !!problem} onPress={next} />
    </>
  )
  const options = isFast ? (
    <LocalFastCheckoutDeliveryDetails
      anchor="buy-config"
      editMode={FastCheckoutDeliveryDetailsEditMode.EDIT_ALL_DETAILS}
      form={form}
      showErrors={showErrors}
    />
  ) : (
    <CheckoutLocalOptionBlocks areDeliverableTimeWindowsValid={!showErrors || form.hasEnoughWindows} />
  )

  return (
    <FormScreen isBusy={isLoading} contentStyle={fullWidthForm} footer={footer}>
      <LocalDefaultAddress title={t('checkout:shipping-title')} footer={problem && <LoadProblem {...problem} />} />
      <Divider width="thick" />
      <LocalTrustAndVerification showErrors={showErrors} />
      {hasTerms && <Divider width="thick" />}
      {hasTerms && options}
      {terms && (
        <View style={[styles.terms, padding]}>
          <CheckoutLocalTos {...terms} />
        </View>
      )}
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  missing: { textAlign: 'center' },
  terms: { paddingTop: spacings.standard },
})
