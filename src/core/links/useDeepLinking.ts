/*
 * Takes a link from one of several entry points to what it opens. The handler parses the link and
 * asks the link table only when the address is ours; a match is shown at once or from the login
 * callback, and other web addresses go to the web opener. What fits neither way ends in a warning.
 */
import { NavigationRouteContext } from '@react-navigation/native'
import { useContext, useMemo } from 'react'
import { useLogin } from '@/core/account/useLogin'
import { deeplink_tap } from '@/core/analytics/appEvents'
import { useHandleConversationNavigation } from '@/core/chat/useHandleConversationNavigation'
import { dispatchOpening, isRouteOpen } from '@/core/navigation/openRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { isWebURL } from '@/core/web/hosts'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { useWeb } from '@/core/web/useWeb'
import { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { toURL } from '@/util/text'
import { type LinkTarget, matchLink } from './linkTable'

export const isAwaitingConsent = () => isRouteOpen('UserAgreementConsent') || isRouteOpen('SignUpTermsConsent')

/** Opens what a link names: a screen where the link table has one, else the web page. */
export function useDeepLinking(caller: string, { isPush = false } = {}) {
  const dispatch = useAppDispatch()
  const { isAppProtocol, isVendaroHost } = useVendaroURL()
  const { openURL } = useWeb()
  const { login } = useLogin()
  // Read from the context directly, since useRoute throws outside a screen; there the source is
  // simply undefined.
  const source = useContext(NavigationRouteContext)?.key
  const openConversation = useHandleConversationNavigation()

  // Memoised because useUniversalLinking lists handle among its own dependencies.
  return useMemo(() => {
    function show({ opening, conversationId }: LinkTarget) {
      if (opening) dispatchOpening({ ...opening, source })
      const chatSource = api.TrackRequest.ChatSource.CHAT_SOURCE_NOTIFICATION
      if (conversationId) openConversation({ type: 'conversation-id', conversationId, chatSource })
    }

    const isOurs = (url: URL) => (isWebURL(url) ? isVendaroHost(url) : isAppProtocol(url) && url.host === 'app')
    // Asked only after the table gave no target, so a root address with a conversation_id still
    // opens that conversation.
    const isBareRoot = (url: URL) => isOurs(url) && url.pathname === '/'

    const report = (url: string, referer = caller) => dispatch(deeplink_tap.trackThunk({ url, referer }))

    // The query of a link outside the table stays out of log and analytics: it can carry a password reset's code.
    function handle(link: string) {
      // The link is dropped here, not kept until the consent is given.
      if (isAwaitingConsent()) return
      const url = toURL(link)
      const target = url && isOurs(url) && matchLink(url, { isPush })

      if (target) {
        if (target.needsUser) login(() => show(target))
        else show(target)
        report(link)
      } else if (url && isWebURL(url) && !isBareRoot(url)) {
        openURL(url)
        // A missing referer is null, which would not trigger the default parameter; turned into
        // undefined, it lets the caller's name stand in.
        report(url.origin + url.pathname, url.searchParams.get('referer') ?? undefined)
      } else Logger.warn('A link opens nothing', { caller, protocol: url?.protocol })
    }

    return { handle }
  }, [dispatch, caller, isPush, isAppProtocol, isVendaroHost, openURL, login, openConversation, source])
}
