/*
 * Offers to install Venmo and opens its page in the platform's app store. The dialog doesn't hide
 * itself: both buttons and, by default, the close button call onDismiss, and its owner has to act
 * on that.
 */
import { useTranslation } from 'react-i18next'
import { Linking, Platform } from 'react-native'
import { toFriendlyErrorMessage } from '@/core/api/errorResult'
import { Dialog, DialogContent, type DialogProps, TextButton } from '@/design'
import { Logger } from '@/util/logger'

/**
 * The const assertions keep each label a literal, so the translation key built from it stays one
 * of two known strings. Platforms other than iOS get the Google Play page.
 */
const STORE =
  Platform.OS === 'ios'
    ? ({ url: 'https://apps.apple.com/us/app/id351727428', label: 'download-on-the-app-store' } as const)
    : ({ url: 'https://play.google.com/store/apps/details?id=com.venmo', label: 'get-it-on-google-play' } as const)

export function InstallVenmoDialog({ onDismiss, ...props }: DialogProps & { onDismiss: () => void }) {
  const { t } = useTranslation()

  async function openStore() {
    // Dismissed before the store opens, so the dialog goes away whether or not the link works.
    onDismiss()
    try {
      // Both calls are awaited inside the try, so a rejection from either is logged. If the link
      // can't be opened, nothing more happens.
      if (await Linking.canOpenURL(STORE.url)) await Linking.openURL(STORE.url)
    } catch (error) {
      Logger.warn(`Failed to open store link for venmo - ${toFriendlyErrorMessage(error)}`)
    }
  }

  return (
    <Dialog onCloseButtonPress={onDismiss} {...props}>
      <DialogContent
        title={t('payment:venmo-install-dialog.title')}
        bodyText={t('payment:venmo-install-dialog.body')}
        primaryButton={
          <TextButton
            kind="filledPrimary"
            title={t(`payment:venmo-install-dialog.${STORE.label}`)}
            onPress={openStore}
          />
        }
        secondaryButton={
          <TextButton kind="text" title={t('payment:venmo-install-dialog.pay-another-way')} onPress={onDismiss} />
        }
      />
    </Dialog>
  )
}
