/*
 * Opens an address in the app's own web screen or in the browser. placeOfPage decides first, on
 * the address as given; preview hosts are replaced only afterwards, and only for pages meant for
 * the app.
 */
import { useMemo } from 'react'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { canEmbedPages, openBrowser } from '@/platform/webBrowser'
import { noop } from '@/util/values'
import { placeOfPage } from './placeOfPage'
import { useReplaceWebPrUrl, useVendaroURL } from './useVendaroURL'

export type OpenOptions = { helpCenterPath?: string }

export function useWeb() {
  const navigation = useAppNavigation()
  const { isVendaroHost } = useVendaroURL()
  const replaceWebPrUrl = useReplaceWebPrUrl()

  return useMemo(
    () => ({
      /** Opens the marketplace's pages inside the app and all others in the browser. Never fails. */
      async openURL(address: string | URL, options?: OpenOptions) {
        const text = address.toString()
        const place = placeOfPage(text, isVendaroHost)
        if (!place) return
        // Where pages can't be embedded, the browser gets the replaced address as well.
        const url = place === 'app' ? replaceWebPrUrl(text) : text
        if (place === 'app' && canEmbedPages) navigation.push('WebStack', { url, ...options })
        else await openBrowser(url).catch(noop)
      },
    }),
    [navigation, isVendaroHost, replaceWebPrUrl],
  )
}
