import { noop } from '@/util/values'
import type { notifications as phoneNotifications } from './notifications'
import { PushAuthorizationStatus, type PushData } from './pushConstants'
import { createStandIn } from './stand-in/standIn'

const PERMISSION_KEY = 'standIn.pushPermission'

const standIn = createStandIn<{ press: PushData }>('notifications')

function heldPermission() {
  const stored = localStorage.getItem(PERMISSION_KEY)
  return Object.values(PushAuthorizationStatus).find((status) => status === stored) ?? 'notDetermined'
}

function holdPermission(status: PushAuthorizationStatus) {
  localStorage.setItem(PERMISSION_KEY, status)
  return status
}

export const notifications: typeof phoneNotifications = {
  getPermission: () => standIn.ask('getPermission', undefined, { succeed: heldPermission, refuse: () => 'denied' }),

  requestPermission: () =>
    standIn.ask('requestPermission', undefined, {
      succeed: () => holdPermission('authorized'),
      refuse: () => holdPermission('denied'),
      cancel: heldPermission,
    }),

  display: (notification) => standIn.ask('display', notification, { succeed: noop }),
  dismissAll: () => standIn.ask('dismissAll', undefined, { succeed: noop }),
  onPress: (listener) => standIn.on('press', listener),
  getInitialPress: () => standIn.ask('getInitialPress', undefined, { succeed: () => undefined }),
  setBadgeCount: (count) => standIn.ask('setBadgeCount', { count }, { succeed: noop }),
}
