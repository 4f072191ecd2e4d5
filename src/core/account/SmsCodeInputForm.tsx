import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { FormScreen } from '@/core/ui/FormScreen'
import { LabeledTextInput, spacings, Text, TextButton } from '@/design'

type Props = {
  /** Where the code went; it may be masked. */
  phoneNumber: string
  smsCode: string
  errorCodeInput?: string
  /** Further text buttons. */
  children?: ReactNode
  setSmsCode: (code: string) => void
  setErrorCodeInput?: (message: undefined) => void
  resendCode: () => void
  callMe?: () => void
  nextButtonOnPress: () => void
}

const CODE_LENGTH = 6

export function SmsCodeInputForm(props: Props) {
  const { phoneNumber, smsCode, errorCodeInput, children, resendCode, callMe } = props
  const { t } = useTranslation()
  const isComplete = smsCode.length === CODE_LENGTH

  function submit() {
    if (!isComplete) return
    // So that a second refusal appears anew: a screen reader says only that.
    props.setErrorCodeInput?.(undefined)
    props.nextButtonOnPress()
  }

  function type(text: string) {
    props.setSmsCode(text.replace(/\D/g, '').slice(0, CODE_LENGTH))
    props.setErrorCodeInput?.(undefined)
  }

  return (
    <FormScreen
      footer={<TextButton kind="filledPrimary" title={t('common:next')} disabled={!isComplete} onPress={submit} />}
    >
      <Text typography="p2">{t('phone-verification:code-sent-to', { destination: unbreakable(phoneNumber) })}</Text>
      <LabeledTextInput
        title={t('phone-verification:code')}
        value={smsCode}
        refusal={errorCodeInput}
        keyboardType="number-pad"
        textContentType="oneTimeCode"
        autoComplete="one-time-code"
        blurOnSubmit={false}
        autoFocus
        onChangeText={type}
        onSubmitEditing={submit}
      />
      <View style={styles.actions}>
        <TextButton kind="text" omitPadding title={t('phone-verification:send-again')} onPress={() => resendCode()} />
        {callMe && (
          <TextButton kind="text" omitPadding title={t('phone-verification:call-me')} onPress={() => callMe()} />
        )}
        {children}
      </View>
    </FormScreen>
  )
}

const unbreakable = (text: string) => text.replaceAll(' ', '\u00A0').replaceAll('-', '-\u2060')

const styles = StyleSheet.create({
  actions: { alignItems: 'flex-start', gap: spacings.standard },
})
