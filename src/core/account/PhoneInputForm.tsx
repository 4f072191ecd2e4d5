import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { usePhoneNumberFormat } from '@/core/format/contactHooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { LabeledTextInput, spacings, Text, TextButton, testIDs } from '@/design'
import { SMSToS } from './SMSToS'
import { usePhoneNumberValidate } from './validation'

type Props = {
  value: string
  autoFocus?: boolean
  onChange: (text: string) => void
  nextButtonOnPress: () => void
}

export function PhoneInputForm({ value, autoFocus = true, onChange, nextButtonOnPress }: Props) {
  const { t } = useTranslation()
  const { format } = usePhoneNumberFormat()
  const isValid = !usePhoneNumberValidate().validate(value)
  const submit = () => isValid && nextButtonOnPress()

  useEffect(() => {
    if (format(value) !== value) onChange(format(value))
  }, [value, format, onChange])

  const next = (
    <TextButton
      kind="filledPrimary"
      title={t('common:next')}
      disabled={!isValid}
      testID={testIDs.phoneVerificationScreen.nextButton.ID}
      onPress={submit}
    />
  )

  return (
    <FormScreen footer={next}>
      <LabeledTextInput
        title={t('phone-verification:enter-mobile-number')}
        placeholder={t('phone-verification:enter-phone-number-placeholder')}
        value={value}
        textContentType="telephoneNumber"
        autoComplete="tel"
        keyboardType="phone-pad"
        returnKeyType="default"
        blurOnSubmit={false}
        cursorAtTheEndOnFocus
        autoFocus={autoFocus}
        start={
          <Text typography="p1" style={styles.prefix}>
            {t('phone-verification:phone-prefix')}
          </Text>
        }
        testID={testIDs.phoneVerificationScreen.phoneNumberInput.ID}
        onChangeText={(text) => onChange(format(text))}
        onSubmitEditing={submit}
      />
      <Text typography="p2">{t('phone-verification:phone-number-note')}</Text>
      <SMSToS />
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  prefix: { marginEnd: spacings.tiny },
})
