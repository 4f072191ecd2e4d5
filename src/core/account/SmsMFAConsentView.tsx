import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { FormScreen } from '@/core/ui/FormScreen'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { spacings, TaggedText, Text, TextButton, testIDs } from '@/design'
import { SMSToS } from './SMSToS'

type Props = {
  title: string
  description: string
  /** The masked number. */
  message: string
  onSendPress: () => void
  onCallPress: () => void
}

export function SmsMFAConsentView({ title, description, message, onSendPress, onCallPress }: Props) {
  const { t } = useTranslation()
  const buttons = (
    <>
      <TextButton
        kind="filledPrimary"
        title={t('mfa:sms-consent-button')}
        testID={testIDs.smsMFAConsentScreen.sendCodeButton.ID}
        onPress={() => onSendPress()}
      />
      <TextButton kind="text" title={t('mfa:sms-consent-call')} onPress={() => onCallPress()} />
    </>
  )

  return (
    <FormScreen footer={buttons}>
      <View style={styles.group}>
        <Text typography="h1" accessibilityRole="header">
          {title}
        </Text>
        <Text typography="p2">{description}</Text>
        <Text typography="h5">{message}</Text>
      </View>
      <Disclaimer />
      <SMSToS />
    </FormScreen>
  )
}

function Disclaimer() {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  const openArticle = () => openPath(HelpCenterUrlPaths.ARTICLE.ACCOUNT_SECURITY)

  return (
    <View
      accessible
      accessibilityRole="link"
      accessibilityActions={[{ name: 'activate' }]}
      style={styles.group}
      onAccessibilityAction={openArticle}
    >
      <TaggedText typography="p4" text={t('mfa:disclaimer')} links={{ '2fa-page': openArticle }} />
      <Text typography="p4">{t('mfa:sms-footnote')}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  group: { gap: spacings.tiny },
})
