import { Platform } from 'react-native'
import { adjust } from '@/platform/adjust'
import { braze } from '@/platform/braze'
import { buildSettings, isDevEnvironment } from '@/platform/buildSettings'
import { messaging, type PushMessage } from '@/platform/messaging'
import { notifications } from '@/platform/notifications'
import { PushChannelID, PushSound } from '@/platform/pushConstants'
import { sprig } from '@/platform/sprig'
import { Logger } from '@/util/logger'

const IN_HOUSE_PUSH_SENDER = 'pelmix'

export function configureAdjust() {
  const isIOS = Platform.OS === 'ios'
  adjust.create({
    appToken: Platform.OS === 'android' ? buildSettings.ADJUST_APP_TOKEN_ANDROID : buildSettings.ADJUST_APP_TOKEN_IOS,
    environment: isDevEnvironment && !isIOS ? 'sandbox' : 'production',
    delayStartSeconds: isIOS ? 10 : undefined,
    onAttribution: ({ network, campaign, adgroup, creative }) =>
      braze.setAttributionData(network, campaign, adgroup, creative),
  })
}

export function configureFirebaseMessaging(accentColor: string) {
  // Other senders show their messages themselves.
  async function display({ data }: PushMessage) {
    if (data?.push_sender !== IN_HOUSE_PUSH_SENDER) return
    await notifications
      .display({
        title: data.title,
        body: data.message,
        data,
        channelId: PushChannelID.VENDARO,
        sound: PushSound.DEFAULT,
        color: accentColor,
      })
      .catch(Logger.warn)
  }
  messaging.onMessage(display)
  messaging.setBackgroundMessageHandler(display)
}

export const configureSprig = () => sprig.configure(buildSettings.SPRIG_TOKEN)
