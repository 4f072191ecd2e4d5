/*
 * Offers hooks for single pages of the web site, each building its address with makeWebURL; all
 * but the last hand it to openURL. Their results are memoized and change only when their inputs
 * do.
 */
import { useMemo } from 'react'
import { HelpCenterUrlPaths } from './paths'
import { useVendaroURL } from './useVendaroURL'
import { useWeb } from './useWeb'

function useWebPage(path: string, helpCenterPath?: string) {
  const { openURL } = useWeb()
  const { makeWebURL } = useVendaroURL()
  return useMemo(
    () => ({ open: () => openURL(makeWebURL(path), { helpCenterPath }) }),
    [openURL, makeWebURL, path, helpCenterPath],
  )
}

export const useTaxCenter = () => useWebPage('/mypage/taxcenter/', HelpCenterUrlPaths.ARTICLE.W9_FAQ)

export const useVacationMode = () => useWebPage('/mypage/vacation/')

export function useRewardsCenter() {
  const { openURL } = useWeb()
  const { makeWebURL } = useVendaroURL()
  // The anchor is appended unchanged: '#a' gives '/mypage/rewards_center/points/#a'.
  return useMemo(
    () => ({ open: (anchor = '') => openURL(makeWebURL(`/mypage/rewards_center/points/${anchor}`)) }),
    [openURL, makeWebURL],
  )
}

/**
 * Returns the URL itself rather than a function that opens it.
 */
export function useHighVolumeSellerLearnMoreLink() {
  const { makeWebURL } = useVendaroURL()
  return useMemo(() => makeWebURL('/us/selling/contact/'), [makeWebURL])
}
