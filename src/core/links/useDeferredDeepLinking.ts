import { useVendaroURL } from '@/core/web/useVendaroURL'
import { toURL } from '@/util/text'
import { useDeepLinking } from './useDeepLinking'

/** The link that led to the installation, which may come wrapped in another. */
export function useDeferredDeepLinking() {
  const { isAppProtocol } = useVendaroURL()
  const links = useDeepLinking('useDeferredDeepLinking')

  function handle(link: string) {
    const url = toURL(link)
    if (!url) return
    const isWrapped = isAppProtocol(url) && url.host === 'app' && url.pathname === '/openDeferredLink'
    const inner = isWrapped ? url.searchParams.get('deeplink') : link
    if (inner) links.handle(inner)
  }

  return { handle }
}
