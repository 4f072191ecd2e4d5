import { useDeepLinking } from '@/core/links/useDeepLinking'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import type { api } from '@/schema/api'

/** Does what a button of a refusal stands for. */
export function usePerformCallToAction() {
  const helpCenter = useHelpCenter()
  const links = useDeepLinking('showDialogOnError')

  return ({ openHelpCenter, openURL }: api.CallToAction.Action) => {
    if (openURL) links.handle(openURL.url)
    if (openHelpCenter)
      helpCenter.openPath(HelpCenterUrlPaths.CATEGORY.dynamic(String(openHelpCenter.helpCenterCategoryId)))
  }
}
