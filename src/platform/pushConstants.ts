/**
 * Holds the fixed texts of push messages (authorization states, channels, sounds) and the shape of
 * a notification that the app shows itself. The union types are derived from the constant objects,
 * so an entry added there widens the type without a second edit.
 */
export const PushAuthorizationStatus = {
  NOT_DETERMINED: 'notDetermined',
  DENIED: 'denied',
  AUTHORIZED: 'authorized',
  PROVISIONAL: 'provisional',
} as const
export type PushAuthorizationStatus = (typeof PushAuthorizationStatus)[keyof typeof PushAuthorizationStatus]

export const PushChannelID = { VENDARO: 'vendaro_channel_id', ITEM_SOLD: 'sold_item_notification_channel' } as const
export const PushSound = { DEFAULT: 'default', KA_CHING: 'ka_ching' } as const

/**
 * Values are text, so numbers and nested data have to be turned into strings first.
 */
export type PushData = Record<string, string>

export type LocalNotification = {
  title?: string
  body?: string
  data: PushData
  channelId: (typeof PushChannelID)[keyof typeof PushChannelID]
  sound: (typeof PushSound)[keyof typeof PushSound]
  /** Android's accent colour. */
  color: string
}
