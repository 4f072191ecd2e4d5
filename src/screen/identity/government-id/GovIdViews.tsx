import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { FormScreen } from '@/core/ui/FormScreen'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { spacings, Text, TextButton } from '@/design'
import identityArt from '@/design/art/identity-check.svg'
import clockArt from '@/design/art/spot-clock.svg'
import successArt from '@/design/art/success.svg'
import type { TextKey } from '@/locales/i18n'
import { Notice } from '../Notice'

type Props = { onButtonPress: () => void }

const ERRORS = {
  retryErrorOccurred: {
    title: 'trust-and-verification:verify-id.an-error-occurred',
    message: 'trust-and-verification:verify-id.something-wrong-try-again',
    button: 'common:ok',
  },
  verificationFailed: {
    title: 'trust-and-verification:verify-id.verification-failed',
    message: 'trust-and-verification:verify-id.account-suspended',
    button: 'common:ok',
  },
  rootedDevice: {
    title: 'trust-and-verification:verify-id.error-headline',
    message: 'trust-and-verification:verify-id.not-supported-on-this-device',
    button: 'common:ok',
  },
  retryPossible: {
    message: 'trust-and-verification:verify-id.problem-with-submission',
    button: 'trust-and-verification:verify-id.try-again',
  },
  suspended: {
    message: 'trust-and-verification:verify-id.reach-out-us',
    button: 'trust-and-verification:verify-id.contact-us',
  },
  cameraPermissionRequired: {
    message: 'trust-and-verification:verify-id.please-allow-access-to-camera',
    button: 'trust-and-verification:verify-id.enable-camera-access',
  },
} as const satisfies Record<string, { title?: TextKey; message: TextKey; button: TextKey }>

type GovIdVerificationErrorType = keyof typeof ERRORS

export function useContactSupport() {
  const { openPath } = useHelpCenter()
  return () => openPath(HelpCenterUrlPaths.CONTACT.GOVERNMENT_ID_VERIFICATION)
}

export function StartGovIdVerification({ onButtonPress }: Props) {
  const { t } = useTranslation()
  return (
    <Notice
      art={identityArt}
      title={t('trust-and-verification:verify-id.start-title')}
      body={t('trust-and-verification:verify-id.start-description')}
      buttons={
        <TextButton kind="filledPrimary" title={t('trust-and-verification:verify-id.start')} onPress={onButtonPress} />
      }
    />
  )
}

export function InReviewGovIdVerification() {
  const { t } = useTranslation()
  const contactSupport = useContactSupport()
  return (
    <Notice
      art={clockArt}
      title={t('trust-and-verification:verify-id.submission-in-review')}
      body={t('trust-and-verification:verify-id.verify-in-review-description')}
      buttons={
        <TextButton
          kind="outlinedPrimary"
          title={t('trust-and-verification:verify-id.contact-us')}
          onPress={contactSupport}
        />
      }
    />
  )
}

export function SuccessGovIdVerification({ onButtonPress }: Props) {
  const { t } = useTranslation()
  return (
    <Notice
      art={successArt}
      title={t('trust-and-verification:verify-id.your-information-has-been-validated')}
      buttons={<TextButton kind="outlinedPrimary" title={t('common:got-it')} onPress={onButtonPress} />}
    />
  )
}

export function ErrorGovIdVerification({ type, onButtonPress }: Props & { type: GovIdVerificationErrorType }) {
  const { t } = useTranslation()
  const texts = ERRORS[type]
  const button = <TextButton kind="filledPrimary" title={t(texts.button)} onPress={onButtonPress} />
  if (!('title' in texts)) return <Notice title={t(texts.message)} buttons={button} />

  return (
    <FormScreen footer={button}>
      <View style={styles.heading}>
        <Text typography="h1" accessibilityRole="header">
          {t(texts.title)}
        </Text>
        <Text typography="p2">{t(texts.message)}</Text>
      </View>
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  heading: { gap: spacings.tiny },
})
