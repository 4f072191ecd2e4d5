/*
 * Chooses the base addresses of the web site and the help center, and lists the allowed origins.
 * Outside development the built-in addresses win and the debug state is ignored; in development an
 * enabled local server comes first, then the address chosen in that state. The hooks wrap the
 * selector factories for use in components.
 */
import { Platform } from 'react-native'
import { createAppSelector } from '@/core/store/createAppSelector'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { buildSettings, isDevEnvironment } from '@/platform/buildSettings'
import { localBackendOrigin } from '@/platform/localBackend'
import { APP_PROTOCOLS } from './hosts'

// The Android emulator reaches the machine it runs on under this fixed address.
const DEVELOPER_MACHINE = Platform.OS === 'android' ? '10.0.2.2' : 'localhost'

const selectDebug = (state: AppState) => state.debug

function baseUrl(built: string, chosen: string, localServer: { enabled: boolean; port: string }) {
  if (!isDevEnvironment) return built
  return localServer.enabled ? `http://${DEVELOPER_MACHINE}:${localServer.port}/` : chosen
}

export const makeSelectWebUrl = () =>
  createAppSelector('makeSelectWebUrl', [selectDebug], ({ webUrl, localServer }) =>
    baseUrl(buildSettings.WEB_ENDPOINT, webUrl, localServer.web),
  )

export const makeSelectHelpCenterUrl = () =>
  createAppSelector('makeSelectHelpCenterUrl', [selectDebug], ({ hcUrl, localServer }) =>
    baseUrl(buildSettings.HELP_CENTER_ENDPOINT, hcUrl, localServer.hc),
  )

/**
 * One enabled server is enough.
 */
export const selectUsesLocalServer = ({ debug: { localServer } }: AppState) =>
  isDevEnvironment && (localServer.web.enabled || localServer.hc.enabled)

export const makeSelectOriginAllowList = () =>
  createAppSelector('makeSelectOriginAllowList', [selectUsesLocalServer], (usesLocalServer) => [
    'https://*',
    ...(usesLocalServer ? ['http://*'] : []),
    ...[...APP_PROTOCOLS].map((protocol) => `${protocol}//*`),
    ...(isDevEnvironment ? [localBackendOrigin()] : []),
  ])

export const useSelectWebUrl = () => useMemoizedAppSelector(makeSelectWebUrl)

export const useSelectHelpCenterUrl = () => useMemoizedAppSelector(makeSelectHelpCenterUrl)
