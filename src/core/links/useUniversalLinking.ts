/*
 * Tells whether a link is a web address on our own host and whether the link table has a target
 * for it, and passes on the handler that opens it. The two checks only parse and look up; they
 * open nothing.
 */
import { useMemo } from 'react'
import { isWebURL } from '@/core/web/hosts'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { toURL } from '@/util/text'
import { matchLink } from './linkTable'
import { useDeepLinking } from './useDeepLinking'

export function useUniversalLinking() {
  const { isVendaroHost } = useVendaroURL()
  const { handle } = useDeepLinking('useUniversalLinking')

  return useMemo(() => {
    function toMarketplaceURL(link: string) {
      const url = toURL(link)
      return url && isWebURL(url) && isVendaroHost(url) ? url : undefined
    }

    /** Only links with a screen of their own; otherwise a web page would reopen itself without end. */
    function canHandle(link: string) {
      const url = toMarketplaceURL(link)
      // matchLink ignores the host, so the host check has to come first.
      return !!url && !!matchLink(url)
    }

    return { isUniversalLinkProtocol: (link: string) => !!toMarketplaceURL(link), canHandle, handle }
  }, [isVendaroHost, handle])
}
