import { randomUUID } from './crypto'
import { keyValueStore } from './keyValueStore'
import type { PushData } from './pushConstants'
import { createStandIn } from './stand-in/standIn'

export type PushMessage = { data?: PushData }

type Events = { message: PushMessage; backgroundMessage: PushMessage; opened: PushMessage; openSettings: undefined }
type Listener = (message: PushMessage) => void

const TOKEN_KEY = 'standIn.pushToken'

const standIn = createStandIn<Events>('messaging')

async function installationToken() {
  const token = (await keyValueStore.get(TOKEN_KEY)) ?? `sim.push.${randomUUID()}`
  await keyValueStore.set(TOKEN_KEY, token)
  return token
}

export const messaging = {
  getToken: () => standIn.ask('getToken', undefined, { succeed: installationToken }),

  onMessage: (listener: Listener) => standIn.on('message', listener),
  setBackgroundMessageHandler: (listener: Listener) => standIn.on('backgroundMessage', listener),

  /** A message that brought the app back from the background. */
  onNotificationOpenedApp: (listener: Listener) => standIn.on('opened', listener),
  /** The message that launched the app. */
  getInitialNotification: () =>
    standIn.ask<PushMessage | undefined>('getInitialNotification', undefined, { succeed: () => undefined }),

  /** The system asks the app to show its notification settings. */
  onOpenSettings: (listener: () => void) => standIn.on('openSettings', listener),
  getDidOpenSettings: () => standIn.ask<boolean>('getDidOpenSettings', undefined, { succeed: () => false }),
}
