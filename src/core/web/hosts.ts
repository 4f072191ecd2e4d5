/*
 * Decides which addresses belong to the marketplace, by scheme, host or path, and moves preview
 * addresses to the bases it is given. The sets are filled once, when the module loads; the
 * functions keep no state of their own.
 */
import { buildSettings, isDevEnvironment } from '@/platform/buildSettings'
import { localBackendOrigin } from '@/platform/localBackend'
import { toURL } from '@/util/text'

const VENDARO_APP_SCHEME = 'zoduraruro:'
export const APP_PROTOCOLS: ReadonlySet<string> = new Set([VENDARO_APP_SCHEME, 'vendaro:'])

/**
 * Entries are compared with URL.host, which includes a port, so the development entry keeps the
 * local backend's port. Domains are split at commas without trimming.
 */
export const VENDARO_HOSTS: ReadonlySet<string> = new Set([
  ...buildSettings.WEB_DOMAINS.split(','),
  ...(isDevEnvironment ? [new URL(localBackendOrigin()).host] : []),
])

const BROWSER_ONLY_PREFIXES = ['/us/shipping/dropoff/', '/shipping/label/', '/us/local']

export const isAppProtocol = (url: string | URL) => APP_PROTOCOLS.has(toURL(url)?.protocol ?? '')

export const isWebURL = ({ protocol }: URL) => protocol === 'https:' || protocol === 'http:'

export const isBrowserOnly = ({ pathname }: URL) => BROWSER_ONLY_PREFIXES.some((prefix) => pathname.startsWith(prefix))

/** The host test without the developer's override. A port other than the scheme's own makes another host. */
export function hasVendaroHost(url: string | URL) {
  const host = toURL(url)?.host
  return !!host && [...VENDARO_HOSTS].some((own) => host === own || host.endsWith(`.${own}`))
}

export function replacePreviewHost(url: string, { webUrl, helpCenterUrl }: { webUrl: string; helpCenterUrl: string }) {
  // Slicing keeps the rest literally, and the slash in the prefix keeps a longer host name from
  // matching.
  const replace = (text: string, host: string, base: string) => {
    const prefix = `https://${host}/`
    return text.startsWith(prefix) ? base + text.slice(prefix.length) : text
  }
  const { HELP_CENTER_PREVIEW_HOST, WEB_PREVIEW_HOST } = buildSettings
  return replace(replace(url, HELP_CENTER_PREVIEW_HOST, helpCenterUrl), WEB_PREVIEW_HOST, webUrl)
}
