import { createSlice } from '@reduxjs/toolkit'
import { getPrRedirectionSupportedMicroservices } from '@/core/api/endpoints/debug'
import { track } from '@/core/api/endpoints/track'
import { buildSettings } from '@/platform/buildSettings'
import type { api } from '@/schema/api'
import {
  clearAllMicroservicePRs,
  type LocalServerKind,
  restoreAllMicroservicePRs,
  restoreConnectLocalServerEnabled,
  restoreLocalServerPort,
  restoreLorvexBaseUrl,
  type SwitchSetting,
  switchSettings,
  type TextSetting,
  textSettings,
  updateConnectLocalServerEnabled,
  updateLocalServerPort,
  updateLorvexBaseUrl,
  updateMicroservicePrNumber,
} from './debugOperations'

export const LocalEnvDefaultPort = { web: '3000', hc: '3001' } as const

const MAX_TRACK_REQUESTS = 500

interface DebugState extends Record<TextSetting, string>, Record<SwitchSetting, boolean> {
  lorvexBaseUrl: string
  /** By the name of the header that redirects each. */
  microservices: Record<string, { displayName: string; prNumber?: string }>
  localServer: Record<LocalServerKind, { enabled: boolean; port: string }>
  /** For the event logger, the oldest first. */
  trackRequests: api.TrackRequest[]
}

const initialState: DebugState = {
  lorvexBaseUrl: buildSettings.LORVEX_ENDPOINT,
  lorvexApiPrNumber: '',
  vendaroApiPrNumber: '',
  ipAddress: '',
  useJSONForAcceptHeader: false,
  useJSONForContentTypeHeader: false,
  eventLoggerEnabled: false,
  skipVenmoAppEnabled: false,
  isPerformanceToolingEnabled: false,
  isErrorReportingEnabled: false,
  trackRequests: [],
  microservices: {},
  webUrl: buildSettings.WEB_ENDPOINT,
  hcUrl: buildSettings.HELP_CENTER_ENDPOINT,
  localServer: {
    web: { enabled: false, port: LocalEnvDefaultPort.web },
    hc: { enabled: false, port: LocalEnvDefaultPort.hc },
  },
}

export const debugSlice = createSlice({
  name: 'debug',
  initialState,
  reducers: {
    clearTrackRequests(state) {
      state.trackRequests = []
    },
  },
  // Updates count when they start, so that the menu's fields follow the keys without waiting for storage.
  extraReducers(builder) {
    for (const name of Object.keys(textSettings) as TextSetting[]) {
      builder
        .addCase(textSettings[name].update.pending, (state, { meta }) => {
          state[name] = meta.arg
        })
        .addCase(textSettings[name].restore.fulfilled, (state, { payload }) => {
          state[name] = payload ?? state[name]
        })
    }
    for (const name of Object.keys(switchSettings) as SwitchSetting[]) {
      builder
        .addCase(switchSettings[name].update.pending, (state, { meta }) => {
          state[name] = meta.arg
        })
        .addCase(switchSettings[name].restore.fulfilled, (state, { payload }) => {
          state[name] = payload ?? state[name]
        })
    }
    builder
      .addCase(updateLorvexBaseUrl.pending, (state, { meta }) => {
        state.lorvexBaseUrl = meta.arg
      })
      .addCase(restoreLorvexBaseUrl.fulfilled, (state, { payload }) => {
        state.lorvexBaseUrl = payload ?? state.lorvexBaseUrl
      })
      .addCase(updateConnectLocalServerEnabled.pending, ({ localServer }, { meta: { arg } }) => {
        localServer[arg.kind].enabled = arg.isChecked
      })
      .addCase(restoreConnectLocalServerEnabled.fulfilled, ({ localServer }, { meta, payload }) => {
        if (payload !== undefined) localServer[meta.arg.kind].enabled = payload
      })
      .addCase(updateLocalServerPort.pending, ({ localServer }, { meta: { arg } }) => {
        localServer[arg.kind].port = arg.port
      })
      .addCase(restoreLocalServerPort.fulfilled, ({ localServer }, { meta, payload }) => {
        if (payload !== undefined) localServer[meta.arg.kind].port = payload
      })
      .addCase(getPrRedirectionSupportedMicroservices.fulfilled, (state, { payload: { services } }) => {
        state.microservices = Object.fromEntries(
          services.map(({ headerKey, name }) => [headerKey, { displayName: name }]),
        )
      })
      .addCase(updateMicroservicePrNumber.pending, ({ microservices }, { meta: { arg } }) => {
        const service = microservices[arg.headerName]
        if (service) service.prNumber = arg.prNumber
      })
      .addCase(clearAllMicroservicePRs.pending, ({ microservices }) => {
        for (const service of Object.values(microservices)) service.prNumber = undefined
      })
      .addCase(restoreAllMicroservicePRs.fulfilled, ({ microservices }, { payload }) => {
        for (const [headerName, service] of Object.entries(microservices)) service.prNumber = payload?.[headerName]
      })
      .addCase(track.pending, (state, { meta }) => {
        if (state.eventLoggerEnabled)
          state.trackRequests = [...state.trackRequests, meta.arg.data].slice(-MAX_TRACK_REQUESTS)
      })
  },
})

export const { clearTrackRequests } = debugSlice.actions
