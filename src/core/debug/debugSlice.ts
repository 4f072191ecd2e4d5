import { createSlice } from '@reduxjs/toolkit'
import { buildSettings } from '@/platform/buildSettings'
import {
  restoreLorvexBaseUrl,
  restoreUseJSONForAcceptHeader,
  restoreUseJSONForContentTypeHeader,
} from './debugOperations'

export const LocalEnvDefaultPort = { web: '3000', hc: '3001' } as const

export type DebugState = {
  lorvexBaseUrl: string
  lorvexApiPrNumber: string
  vendaroApiPrNumber: string
  ipAddress: string
  useJSONForAcceptHeader: boolean
  useJSONForContentTypeHeader: boolean
  /** By the name of the header that redirects each. */
  microservices: Record<string, { displayName: string; prNumber?: string }>
  webUrl: string
  hcUrl: string
  localServer: Record<keyof typeof LocalEnvDefaultPort, { enabled: boolean; port: string }>
}

const initialState: DebugState = {
  lorvexBaseUrl: buildSettings.LORVEX_ENDPOINT,
  lorvexApiPrNumber: '',
  vendaroApiPrNumber: '',
  ipAddress: '',
  useJSONForAcceptHeader: false,
  useJSONForContentTypeHeader: false,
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
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(restoreLorvexBaseUrl.fulfilled, (state, { payload }) => {
        state.lorvexBaseUrl = payload ?? state.lorvexBaseUrl
      })
      .addCase(restoreUseJSONForAcceptHeader.fulfilled, (state, { payload }) => {
        state.useJSONForAcceptHeader = payload ?? state.useJSONForAcceptHeader
      })
      .addCase(restoreUseJSONForContentTypeHeader.fulfilled, (state, { payload }) => {
        state.useJSONForContentTypeHeader = payload ?? state.useJSONForContentTypeHeader
      })
  },
})
