import { useEffect, useEffectEvent } from 'react'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { useDeferredDeepLinking } from '@/core/links/useDeferredDeepLinking'
import { useFirebaseDynamicLinking } from '@/core/links/useFirebaseDynamicLinking'
import { useUniversalLinking } from '@/core/links/useUniversalLinking'
import { useAppSelector } from '@/core/store/hooks'
import { adjust } from '@/platform/adjust'
import { appLinks } from '@/platform/appLinks'
import { braze } from '@/platform/braze'
import { fetchDeferredAppLink } from '@/platform/deferredLinks'
import { type DynamicLink, dynamicLinks } from '@/platform/dynamicLinks'
import { Logger } from '@/util/logger'
import { noop } from '@/util/values'

export function LinkingBindings() {
  const deepLinks = useDeepLinking('LinkingBindings')
  const universalLinks = useUniversalLinking()
  const invitations = useFirebaseDynamicLinking()
  const deferredLinks = useDeferredDeepLinking()
  const isFirstLaunch = useAppSelector((state) => state.system.appLaunchCount === 1)

  const onURL = useEffectEvent((url?: string) => {
    if (!url) return
    if (universalLinks.isUniversalLinkProtocol(url)) return universalLinks.handle(url)
    adjust.appWillOpenUrl(url)
    deepLinks.handle(url)
  })
  const onDynamicLink = useEffectEvent((link?: DynamicLink) => link && invitations.handle(link))
  const onDeferredLink = useEffectEvent((url?: string) => url && deferredLinks.handle(url))

  useEffect(() => {
    braze.getInitialURL().then(onURL).catch(Logger.error)
    appLinks.getInitialURL().then(onURL).catch(Logger.error)
    const urls = appLinks.onURL(onURL)
    dynamicLinks.getInitialLink().then(onDynamicLink).catch(Logger.error)
    const links = dynamicLinks.onLink(onDynamicLink)
    if (isFirstLaunch) fetchDeferredAppLink().then(onDeferredLink, noop)

    return () => {
      urls.remove()
      links.remove()
    }
  }, [isFirstLaunch])

  return null
}
