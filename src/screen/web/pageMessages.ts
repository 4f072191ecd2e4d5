import { hasVendaroHost } from '@/core/web/hosts'
import { toURL } from '@/util/text'

type PageMessage = { type: 'accessToken'; accessToken: string } | { type: 'images'; images: string[] }

/** The page's origin, if it may be given the user's token and photos. */
export function trustedOriginOf(page: string, localBases: string[]) {
  const url = toURL(page)
  if (!url) return undefined
  const isOwn = url.protocol === 'https:' && hasVendaroHost(url)
  const isLocal = url.origin !== 'null' && localBases.some((base) => toURL(base)?.origin === url.origin)
  return isOwn || isLocal ? url.origin : undefined
}

/** Another page may have loaded by the time this runs. A page can replace `postMessage`, but not `location`. */
export function messageScript(origin: string, message: PageMessage) {
  const target = JSON.stringify(origin)
  return `if (location.origin === ${target}) window.postMessage(${JSON.stringify(message)}, ${target}); true`
}
