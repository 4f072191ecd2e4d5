/*
 * Resolves a path against the current help center address and passes it to openURL; a pair that
 * doesn't parse is logged and opens nothing.
 */
import { useMemo } from 'react'
import { Logger } from '@/util/logger'
import { toURL } from '@/util/text'
import { type OpenOptions, useWeb } from './useWeb'
import { useSelectHelpCenterUrl } from './webSelectors'

export function useHelpCenter() {
  const { openURL } = useWeb()
  const helpCenterUrl = useSelectHelpCenterUrl()

  return useMemo(
    () => ({
      async openPath(path: string, options?: OpenOptions) {
        // A path with a leading slash would replace the base's own path instead of extending it.
        const url = toURL(path, helpCenterUrl)
        if (url) await openURL(url, options)
        else Logger.error(`Can't construct URL: ${helpCenterUrl}${path}`)
      },
    }),
    [openURL, helpCenterUrl],
  )
}
