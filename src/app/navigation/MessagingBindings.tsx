import { useEffect, useEffectEvent } from 'react'
import { useNotificationSettingHandler } from '@/core/links/useNotificationSettingHandler'
import { usePushNotification } from '@/core/links/usePushNotification'
import { messaging, type PushMessage } from '@/platform/messaging'
import { notifications } from '@/platform/notifications'
import type { PushData } from '@/platform/pushConstants'
import { Logger } from '@/util/logger'

export function MessagingBindings() {
  const pushes = usePushNotification()
  const { openSettings } = useNotificationSettingHandler()

  const onMessage = useEffectEvent((message?: PushMessage) => message?.data && pushes.handle(message.data, 'messaging'))
  const onPress = useEffectEvent((data?: PushData) => data && pushes.handle(data, 'phone'))
  const onOpenSettings = useEffectEvent(openSettings)

  useEffect(() => {
    const subscriptions = [
      messaging.onNotificationOpenedApp(onMessage),
      messaging.onOpenSettings(onOpenSettings),
      notifications.onPress(onPress),
    ]
    messaging.getInitialNotification().then(onMessage).catch(Logger.error)
    messaging
      .getDidOpenSettings()
      .then((didOpen) => didOpen && onOpenSettings())
      .catch(Logger.error)
    notifications.getInitialPress().then(onPress).catch(Logger.error)

    return () => {
      for (const subscription of subscriptions) subscription.remove()
    }
  }, [])

  return null
}
