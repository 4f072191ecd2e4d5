import { Platform } from 'react-native'

/** Both go in as they are: the caller encodes the body. */
export const buildSmsUrl = (number: string, body: string) =>
  `sms:${number}${Platform.OS === 'ios' ? '&' : '?'}body=${body}`
