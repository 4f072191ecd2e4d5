/*
 * Reads a link as a command to the app, or gives undefined when the protocol, host or path doesn't
 * fit exactly.
 */
import { isAppProtocol } from '@/core/web/hosts'
import { isNumber, toURL } from '@/util/text'

type AppCommand = { name: 'uploadImage'; maxPhotoLimit: number } | { name: 'review' }

export function toAppCommand(link: string): AppCommand | undefined {
  const url = toURL(link)
  if (!url || !isAppProtocol(url) || url.host !== 'app') return undefined
  if (url.pathname === '/review') return { name: 'review' }
  if (url.pathname !== '/uploadImage') return undefined
  const limit = url.searchParams.get('maxPhotoLimit') ?? ''
  // At least one photo: 4 stays 4, 0 is raised to 1, and a missing or unreadable limit gives 1.
  return { name: 'uploadImage', maxPhotoLimit: isNumber(limit) ? Math.max(1, Number(limit)) : 1 }
}
