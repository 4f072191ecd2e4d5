import { Platform } from 'react-native'
import { isAppProtocol } from '@/core/web/hosts'

export type LoadRequest = { url: string; navigationType?: string; isTopFrame?: boolean }

type LoadFilter = {
  address: string
  isVendaroHost: (url: string) => boolean
  universalLinks: { canHandle: (url: string) => boolean; handle: (url: string) => unknown }
  onAppLink: (url: string) => unknown
  onOutsideLink: (url: string) => unknown
  onNewAddress: (url: string) => void
}

const EXAMINED_TYPES = [undefined, 'click', 'other']

/** Whether the web view may load the request itself. The order of the steps matters. */
export function filterLoad({ url, navigationType, isTopFrame }: LoadRequest, filter: LoadFilter) {
  if (isAppProtocol(url)) {
    filter.onAppLink(url)
    return false
  }
  if (filter.universalLinks.canHandle(url)) filter.universalLinks.handle(url)
  if (!EXAMINED_TYPES.includes(navigationType)) return true
  if (Platform.OS === 'ios' && !isTopFrame) return true
  if (!filter.isVendaroHost(url)) {
    filter.onOutsideLink(url)
    return false
  }
  if (url === filter.address) return true
  // The web view must have the refusal before it gets the new address, which then passes the step above.
  requestAnimationFrame(() => filter.onNewAddress(url))
  return false
}
