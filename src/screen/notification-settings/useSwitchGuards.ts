/*
 * Supplies the checks that the notification switches share. Callers read smsRegistered themselves
 * and decide whether to call askForPhoneNumber, whereas askForPushPermission tests the permission
 * on its own and can be called after any push switch is turned on.
 */
import { useTranslation } from 'react-i18next'
import { useUpdatePushPermissionSettings } from '@/core/account/notifications/useUpdatePushPermissionSettings'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import { PushAuthorizationStatus } from '@/platform/pushConstants'

/** What a switch needs before it can be of use: a phone number for texts, the phone's permission for pushes. */
export function useSwitchGuards() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { showAlert } = useAlert()
  const smsRegistered = useAppSelector((state) => state.notifications.smsRegistered)
  const { pushAuthorizationStatus, openPushNotificationSettingsIfNeeded } = useUpdatePushPermissionSettings()

  return {
    smsRegistered,

    askForPhoneNumber: () =>
      showAlert({
        message: t('notifications-settings:need-phone-number.message'),
        actionButtons: [
          {
            text: t('notifications-settings:need-phone-number.setup'),
            // The flip that led here is not repeated afterwards; the user turns the switch on
            // again after registering.
            onPress: () => navigation.navigate('PhoneVerification'),
          },
        ],
        dismissButton: { text: t('notifications-settings:need-phone-number.later') },
      }),

    // Every status other than AUTHORIZED goes on to the settings helper, including one not yet
    // decided.
    askForPushPermission() {
      if (pushAuthorizationStatus !== PushAuthorizationStatus.AUTHORIZED) openPushNotificationSettingsIfNeeded()
    },
  }
}
