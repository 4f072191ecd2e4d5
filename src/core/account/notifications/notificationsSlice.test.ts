import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { getNotificationSettingsLayout } from '@/core/api/endpoints/notification'
import { api } from '@/schema/api'
import { updateNotificationDeliveryMethod, updateNotificationSettings } from './notificationOperations'
import { makeIsNotificationEnabled } from './notificationsSlice'

const { Type_PUSH_LIKE, Type_PUSH_NEWS, Type_EMAIL_LIKE } = api.NotificationSetting.Type
const { Status_ON, Status_OFF } = api.NotificationSetting.Status

async function setUp() {
  const app = await startTestApp({ signedInAs: 'ana@example.com' })
  await app.dispatch(getNotificationSettingsLayout())
  return {
    app,
    isOn: (type: api.NotificationSetting.Type) => makeIsNotificationEnabled()(app.getState(), { type }),
    set: (type: api.NotificationSetting.Type, status: api.NotificationSetting.Status, lazy?: boolean) =>
      app.dispatch(updateNotificationSettings({ settings: [new api.NotificationSetting({ type, status })], lazy })),
  }
}

test.each([
  { lazy: false, isRefused: false, meanwhile: false, atLast: false },
  { lazy: false, isRefused: true, meanwhile: false, atLast: true },
  { lazy: true, isRefused: false, meanwhile: true, atLast: false },
  { lazy: true, isRefused: true, meanwhile: true, atLast: true },
])('a switch is turned off: %o', async ({ lazy, isRefused, meanwhile, atLast }) => {
  const { app, isOn, set } = await setUp()
  const isLocked = () => app.getState().notifications.processingStatus[Type_PUSH_LIKE]
  await app.control.addFault({ kind: isRefused ? 'refuse' : 'hold', method: 'PUT' })

  const change = set(Type_PUSH_LIKE, Status_OFF, lazy)
  await expect.poll(isLocked, { interval: 0 }).toBe(true)
  expect(isOn(Type_PUSH_LIKE)).toBe(meanwhile)
  if (!isRefused) await app.control.clearFaults()
  await change
  expect([isOn(Type_PUSH_LIKE), isLocked()]).toEqual([atLast, false])
})

test('a delivery method takes its settings along and brings them back as they were', async () => {
  const { app, isOn, set } = await setUp()
  const push = (value: boolean) =>
    app.dispatch(
      updateNotificationDeliveryMethod({ deliveryMethod: api.NotificationDeliveryMethod.Type.Type_PUSH, value }),
    )
  const switches = () => [Type_PUSH_LIKE, Type_PUSH_NEWS, Type_EMAIL_LIKE].map(isOn)

  await set(Type_PUSH_NEWS, Status_OFF)
  await push(false)
  expect(switches()).toEqual([false, false, true])
  await push(true)
  expect(switches()).toEqual([true, false, true])

  await push(false)
  await set(Type_PUSH_NEWS, Status_ON)
  const [pushRow] = app.getState().notifications.settingsLayout.data?.deliveryMethodCategory?.displayRows ?? []
  expect(pushRow?.deliveryMethod?.status).toBe(api.NotificationDeliveryMethod.Status.Status_ON)
  await app.dispatch(getNotificationSettingsLayout())
  expect(switches()).toEqual([false, true, true])
})

test('one switch on a phone that doesn’t know of its method being off shows what the others have become', async () => {
  const { app, isOn, set } = await setUp()
  const { token } = await app.control.signIn('ana@example.com')
  await fetch(`${globalThis.LOCAL_BACKEND_ORIGIN}/v1/notification/delivery_method/unsubscribe`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${token.accessToken}`, 'Content-Type': 'application/json' },
    body: JSON.stringify({ deliveryMethods: [api.NotificationDeliveryMethod.Type.Type_PUSH] }),
  })
  await set(Type_PUSH_LIKE, Status_ON)
  expect([Type_PUSH_LIKE, Type_PUSH_NEWS, Type_EMAIL_LIKE].map(isOn)).toEqual([true, false, true])
})

test('a layout from before a change does not undo it', async () => {
  const { app, isOn, set } = await setUp()
  await app.control.addFault({ kind: 'hold', method: 'GET', path: '/v1/notification/settings/layout' })
  const load = app.dispatch(getNotificationSettingsLayout())
  await expect.poll(() => app.control.requests({ path: '/v1/notification/settings/layout' })).toHaveLength(2)

  await set(Type_PUSH_LIKE, Status_OFF)
  await app.control.clearFaults()
  await load
  expect([isOn(Type_PUSH_LIKE), app.getState().notifications.settingsLayout.status]).toEqual([false, 'loaded'])
})
