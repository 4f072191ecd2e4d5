import * as Notifications from 'expo-notifications'
import { Platform } from 'react-native'
import { type LocalNotification, PushAuthorizationStatus, PushChannelID, type PushData } from './pushConstants'
import type { Subscription } from './stand-in/control'

// Without a handler nothing shows while the app is in front.
Notifications.setNotificationHandler({
  handleNotification: async () => ({
    shouldShowBanner: true,
    shouldShowList: true,
    shouldPlaySound: true,
    shouldSetBadge: false,
  }),
})

async function ensureChannel(id: LocalNotification['channelId']) {
  if (Platform.OS !== 'android') return
  await Notifications.setNotificationChannelAsync(id, {
    name: 'Vendaro',
    importance: Notifications.AndroidImportance.HIGH,
    enableLights: true,
    enableVibrate: true,
  })
}

function toStatus({ granted, canAskAgain, ios }: Notifications.NotificationPermissionsStatus): PushAuthorizationStatus {
  if (ios?.status === Notifications.IosAuthorizationStatus.PROVISIONAL) return PushAuthorizationStatus.PROVISIONAL
  if (granted) return PushAuthorizationStatus.AUTHORIZED
  return canAskAgain ? PushAuthorizationStatus.NOT_DETERMINED : PushAuthorizationStatus.DENIED
}

let lastPressed: string | undefined

/** Once for each press: one that starts the app also arrives as an event, and the last one stays readable. */
function pressedData(response: Notifications.NotificationResponse | null): PushData | undefined {
  if (response?.actionIdentifier !== Notifications.DEFAULT_ACTION_IDENTIFIER) return undefined
  const { identifier, content } = response.notification.request
  if (identifier === lastPressed) return undefined
  lastPressed = identifier
  const { data } = content
  return data && Object.fromEntries(Object.entries(data).map(([key, value]) => [key, String(value)]))
}

export const notifications = {
  getPermission: async () => toStatus(await Notifications.getPermissionsAsync()),

  async requestPermission() {
    // Android shows its prompt only once a channel exists.
    await ensureChannel(PushChannelID.VENDARO)
    const ios = { allowAlert: true, allowBadge: true, allowSound: true, provideAppNotificationSettings: true }
    return toStatus(await Notifications.requestPermissionsAsync({ ios }))
  },

  async display({ channelId, ...content }: LocalNotification) {
    await ensureChannel(channelId)
    await Notifications.scheduleNotificationAsync({
      content,
      trigger: Platform.OS === 'android' ? { channelId } : null,
    })
  },

  /** Takes this app's notifications off the phone's lock screen and out of its list. */
  dismissAll: () => Notifications.dismissAllNotificationsAsync(),

  /** Presses while the app runs, in front or in the background. */
  onPress: (listener: (data: PushData) => void): Subscription =>
    Notifications.addNotificationResponseReceivedListener((response) => {
      const data = pressedData(response)
      if (data) listener(data)
    }),

  /** The data of the notification that launched the app. */
  getInitialPress: async () => pressedData(Notifications.getLastNotificationResponse()),

  async setBadgeCount(count: number) {
    await Notifications.setBadgeCountAsync(count)
  },
}
