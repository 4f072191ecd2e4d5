import { Logger } from '@/util/logger'
import { toURL } from '@/util/text'
import { isBrowserOnly, isWebURL } from './hosts'

/** Where an address opens; nowhere, with a line in the log, if it is no web page. */
export function placeOfPage(address: string, isVendaroHost: (url: URL) => boolean): 'app' | 'browser' | undefined {
  const url = toURL(address)
  if (!url) return void Logger.error(`Can't construct URL: ${address}`)
  // Before the host test: "javascript://" can name any host.
  if (!isWebURL(url)) return void Logger.warn(`Invalid URL with protocol: ${url.protocol}`)
  return isVendaroHost(url) && !isBrowserOnly(url) ? 'app' : 'browser'
}
