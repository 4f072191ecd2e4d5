import { Platform } from 'react-native'
import type { ShareContent } from '@/platform/sharing'
import { buildSmsUrl } from '@/platform/smsUrl'

const ON_PHONES = ['Messages', 'Messenger', 'Instagram', 'Email', 'Facebook', 'Twitter'] as const

export type ShareAction = (typeof ON_PHONES)[number]

export const SHARE_ACTIONS: readonly ShareAction[] =
  Platform.OS === 'web' ? ['Email', 'Facebook', 'Twitter'] : ON_PHONES

/** The address that starts the share. Apps without one are reached through the system's sheet. */
export function addressOf(action: ShareAction, { url = '', title = '', message = '' }: ShareContent) {
  const encode = encodeURIComponent
  // Only on Android does the message hold the link.
  const text = message.replace(url, '').trim()
  const body = encode(`${text}\n${url}`.trim())

  switch (action) {
    case 'Messages':
      return buildSmsUrl('', body)
    case 'Email':
      return `mailto:?subject=${encode(title)}&body=${body}`
    case 'Facebook':
      return `https://www.facebook.com/sharer/sharer.php?u=${encode(url)}`
    case 'Twitter':
      return `https://twitter.com/intent/tweet?text=${encode(text)}&url=${encode(url)}`
    default:
      return undefined
  }
}
