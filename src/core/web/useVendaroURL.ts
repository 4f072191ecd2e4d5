/*
 * Binds the host and address helpers to the settings the store currently holds. The callbacks
 * change identity only when those values do, so hooks that list them as dependencies recompute
 * just then.
 */
import { useCallback } from 'react'
import { useAppSelector } from '@/core/store/hooks'
import { buildSettings } from '@/platform/buildSettings'
import { toURL } from '@/util/text'
import { APP_PROTOCOLS, hasVendaroHost, isAppProtocol, replacePreviewHost } from './hosts'
import { selectUsesLocalServer, useSelectHelpCenterUrl, useSelectWebUrl } from './webSelectors'

export function useVendaroURL() {
  const usesLocalServer = useAppSelector(selectUsesLocalServer)
  const webUrl = useSelectWebUrl()

  // With a local server in use every address passes, whatever its host.
  const isVendaroHost = useCallback((url: string | URL) => usesLocalServer || hasVendaroHost(url), [usesLocalServer])
  // A developer can type a base that doesn't parse.
  const makeWebURL = useCallback((path: string) => new URL(path, toURL(webUrl) ?? buildSettings.WEB_ENDPOINT), [webUrl])

  return { appProtocols: APP_PROTOCOLS, isAppProtocol, isVendaroHost, makeWebURL }
}

/**
 * Turns preview addresses into ones below the current bases and returns others unchanged.
 */
export function useReplaceWebPrUrl() {
  const webUrl = useSelectWebUrl()
  const helpCenterUrl = useSelectHelpCenterUrl()
  return useCallback((url: string) => replacePreviewHost(url, { webUrl, helpCenterUrl }), [webUrl, helpCenterUrl])
}
