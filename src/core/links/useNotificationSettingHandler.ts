/*
 * Opens the notification settings behind the login. Both the tracking and the opening sit in the
 * login callback, so neither happens until login runs it, and a call made while a consent screen
 * is open has no effect at all.
 */
import { useLogin } from '@/core/account/useLogin'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { openRoute } from '@/core/navigation/openRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { isAwaitingConsent } from './useDeepLinking'

const settings_notification_open_from_os_notif_center = createTrackEvent(
  TrackEventIds.SETTINGS_NOTIFICATION_OPEN_FROM_OS_NOTIF_CENTER,
)

export function useNotificationSettingHandler() {
  const dispatch = useAppDispatch()
  const { login } = useLogin()

  function openSettings() {
    if (isAwaitingConsent()) return
    login(() => {
      dispatch(settings_notification_open_from_os_notif_center.trackThunk())
      openRoute('NotificationsSettings')
    })
  }

  return { openSettings }
}
