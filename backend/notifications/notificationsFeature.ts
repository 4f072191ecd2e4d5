import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { type Call, type Feature, route, routeWithBody } from '../frame/routing.ts'
import { requireNoBlock } from '../users/blocks.ts'
import { followedUserIds, getUser } from '../users/users.ts'
import {
  isSwitchedOn,
  METHODS,
  type MethodName,
  methodOf,
  NOTIFICATION_TABLES,
  SETTINGS,
  setSwitch,
  settingsOf,
  wantsNotification,
} from './notificationSettings.ts'
import { CATEGORIES, type SettingName } from './topics.ts'

const TITLES: Record<MethodName, string> = {
  Type_PUSH: 'Push notifications',
  Type_SMS: 'Text messages',
  Type_EMAIL: 'Email',
}

const statusName = (isOn: boolean) => (isOn ? 'Status_ON' : 'Status_OFF')

const toSetting = (db: Database, userId: number, name: SettingName) =>
  new api.NotificationSetting({
    type: api.NotificationSetting.Type[name],
    status: api.NotificationSetting.Status[statusName(wantsNotification(db, userId, name))],
  })

const toMethod = (db: Database, userId: number, name: MethodName) =>
  new api.NotificationDeliveryMethod({
    type: api.NotificationDeliveryMethod.Type[name],
    status: api.NotificationDeliveryMethod.Status[statusName(isSwitchedOn(db, userId, name))],
  })

function layoutOf(db: Database, userId: number) {
  const toRow = (name: SettingName) =>
    new api.NotificationSettingDisplayRow({ title: TITLES[methodOf(name)], setting: toSetting(db, userId, name) })
  const toTopic = ([title, names]: [string, SettingName[]]) =>
    new api.NotificationSettingTopic({ title, settingDisplayRows: names.map(toRow) })
  const toMethodRow = (name: MethodName) =>
    new api.NotificationDeliveryMethodDisplayRow({ title: TITLES[name], deliveryMethod: toMethod(db, userId, name) })

  return new api.NotificationSettingsLayout({
    categories: CATEGORIES.map(
      ({ topics, ...category }) =>
        new api.NotificationSettingCategory({
          ...category,
          isExpandable: true,
          topics: Object.entries(topics).map(toTopic),
        }),
    ),
    deliveryMethodCategory: new api.NotificationDeliveryMethodCategory({ displayRows: METHODS.map(toMethodRow) }),
  })
}

const answerWith = (db: Database, userId: number, changed: SettingName[]) => ({
  settings: changed.map((name) => toSetting(db, userId, name)),
  deliveryMethods: METHODS.map((name) => toMethod(db, userId, name)),
})

function switchMethod(db: Database, userId: number, method: MethodName, isOn: boolean) {
  if (isOn && method === 'Type_SMS' && !getUser(db, userId).phoneNumber) {
    throw badInput('Add your phone number first to get text messages.')
  }
  setSwitch(db, userId, method, isOn)
}

function changeSetting(db: Database, userId: number, { type, status }: api.NotificationSetting) {
  const name = SETTINGS.find((name) => api.NotificationSetting.Type[name] === type)
  if (!name) throw badInput('This notification doesn’t exist.')
  const isOn = status === api.NotificationSetting.Status.Status_ON
  const method = methodOf(name)
  if (isOn && !isSwitchedOn(db, userId, method)) {
    // Whoever had a method off and asks for one notification wants no others with it.
    for (const other of settingsOf(method)) setSwitch(db, userId, other, false)
    switchMethod(db, userId, method, true)
  }
  setSwitch(db, userId, name, isOn)
  // The others too: another phone may have switched their method off, and this one still shows them on.
  return settingsOf(method)
}

const changeMethods =
  (isOn: boolean) =>
  ({ db, requireUser }: Call, { deliveryMethods }: { deliveryMethods: api.NotificationDeliveryMethod.Type[] }) => {
    const userId = requireUser()
    const methods = METHODS.filter((name) => deliveryMethods.includes(api.NotificationDeliveryMethod.Type[name]))
    if (methods.length === 0) throw badInput('This kind of notification doesn’t exist.')
    for (const method of methods) switchMethod(db, userId, method, isOn)
    return answerWith(db, userId, methods.flatMap(settingsOf))
  }

export const notificationsFeature: Feature = {
  tables: NOTIFICATION_TABLES,

  routes: [
    route('GET /v1/notification/settings/layout', api.GetNotificationSettingLayoutResponse, ({ db, requireUser }) => {
      const user = getUser(db, requireUser())
      return { settingsLayout: layoutOf(db, user.id), smsRegistered: user.phoneNumber !== null }
    }),

    routeWithBody(
      'PUT /v1/notification/settings',
      api.PutNotificationSettingRequest,
      api.PutNotificationSettingResponse,
      ({ db, requireUser }, { settings }) => {
        const userId = requireUser()
        const changed = settings.flatMap((setting) => changeSetting(db, userId, setting))
        return answerWith(db, userId, changed)
      },
    ),

    routeWithBody(
      'POST /v1/notification/delivery_method/subscribe',
      api.PostNotificationDeliveryMethodSubscribeRequest,
      api.PostNotificationDeliveryMethodSubscribeResponse,
      changeMethods(true),
    ),

    routeWithBody(
      'POST /v1/notification/delivery_method/unsubscribe',
      api.PostNotificationDeliveryMethodUnsubscribeRequest,
      api.PostNotificationDeliveryMethodUnsubscribeResponse,
      changeMethods(false),
    ),

    routeWithBody(
      'POST /v1/notification/settings/seller_updates/{sellerId}',
      api.PutNotificationSettingsSellerUpdatesRequest,
      api.PutNotificationSettingsSellerUpdatesResponse,
      ({ db, params, requireUser }, { isEnabled }) => {
        const userId = requireUser()
        const seller = getUser(db, params.sellerId)
        if (seller.id === userId) throw badInput('You can’t get updates about yourself.')
        if (isEnabled) requireNoBlock(db, userId, seller.id, 'You can’t get updates from this person.')
        if (isEnabled && !followedUserIds(db, userId).includes(seller.id))
          throw badInput(`Follow ${seller.name} first to get updates.`)
        db.run('DELETE FROM seller_updates WHERE userId = ? AND sellerId = ?', userId, seller.id)
        if (isEnabled) db.insert('seller_updates', { userId, sellerId: seller.id })
        return { message: `You’ll ${isEnabled ? 'now' : 'no longer'} get updates from ${seller.name}.` }
      },
    ),
  ],
}
