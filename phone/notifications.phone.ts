import { expect, jest, test } from '@jest/globals'
import * as Notifications from 'expo-notifications'
import { notifications } from '@/platform/notifications'

test('a press that starts the app counts once, though the phone also reports it as an event', async () => {
  const press = (identifier: string) =>
    ({
      actionIdentifier: Notifications.DEFAULT_ACTION_IDENTIFIER,
      notification: { request: { identifier, content: { data: { url: 'vendaro://app/chat' } } } },
    }) as unknown as Notifications.NotificationResponse
  const listen = jest.spyOn(Notifications, 'addNotificationResponseReceivedListener')
  jest.spyOn(Notifications, 'getLastNotificationResponse').mockReturnValue(press('1'))
  const heard = jest.fn()

  notifications.onPress(heard)
  const arrive = (identifier: string) => listen.mock.lastCall?.[0](press(identifier))
  expect(await notifications.getInitialPress()).toEqual({ url: 'vendaro://app/chat' })
  arrive('1')
  expect(heard).not.toHaveBeenCalled()
  arrive('2')
  expect(heard).toHaveBeenCalledTimes(1)
})
