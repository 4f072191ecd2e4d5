import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { postConsent } from '@/core/api/endpoints/userAgreement'
import { DeviceType } from '@/platform/deviceType'
import { readLocalization } from '@/platform/locale'
import type { PushAuthorizationStatus } from '@/platform/pushConstants'
import type { api } from '@/schema/api'
import {
  getDeviceType,
  getIsRootedDevice,
  getLocalization,
  hookGlobalException,
  requestPushPermissions,
  setupEssentialData,
} from './systemOperations'

type SystemState = {
  localization: { locale: string; timezone: string; currencyCode: 'USD'; countryCode: 'US' }
  pushNotifications: { permissionStatus?: PushAuthorizationStatus }
  appLaunchCount: number
  isKeyboardShown: boolean
  keyboardScreenY?: number
  isRootedDevice: boolean
  navigationHistory: { names: string[]; lastKey?: string }
  deviceType: DeviceType
  globalException?: api.Error
  /** How often the root reducer has emptied the user's data. What belongs to the phone is restored each time. */
  userDataResets: number
  /** How often somebody has agreed to the terms. A backend may refuse all reads until then, so they are repeated. */
  consents: number
}

const MAX_ROUTE_HISTORY = 10

export const systemSlice = createSlice({
  name: 'system',
  initialState: (): SystemState => ({
    localization: { ...readLocalization(), currencyCode: 'USD', countryCode: 'US' },
    pushNotifications: {},
    appLaunchCount: 0,
    isKeyboardShown: false,
    isRootedDevice: false,
    navigationHistory: { names: [] },
    deviceType: DeviceType.UNKNOWN,
    userDataResets: 0,
    consents: 0,
  }),
  reducers: {
    resetGlobalException(state) {
      state.globalException = undefined
    },
    addRouteHistory({ navigationHistory }, { payload: route }: PayloadAction<{ key: string; name: string }>) {
      if (route.key === navigationHistory.lastKey) return
      navigationHistory.lastKey = route.key
      navigationHistory.names = [...navigationHistory.names, route.name].slice(-MAX_ROUTE_HISTORY)
    },
    setIsKeyboardShown(state, { payload }: PayloadAction<boolean>) {
      state.isKeyboardShown = payload
    },
    setKeyboardScreenY(state, { payload }: PayloadAction<number>) {
      state.keyboardScreenY = payload
    },
  },
  extraReducers(builder) {
    builder
      .addCase(setupEssentialData.fulfilled, (state, { payload }) => {
        state.appLaunchCount = payload.launchCount
      })
      .addCase(getLocalization.fulfilled, (state, { payload }) => {
        Object.assign(state.localization, payload)
      })
      .addCase(getIsRootedDevice.fulfilled, (state, { payload }) => {
        state.isRootedDevice = payload
      })
      .addCase(getDeviceType.fulfilled, (state, { payload }) => {
        state.deviceType = payload
      })
      .addCase(requestPushPermissions.fulfilled, (state, { payload }) => {
        state.pushNotifications.permissionStatus = payload
      })
      .addCase(postConsent.fulfilled, (state) => {
        state.consents++
      })
      .addCase(hookGlobalException, (state, { payload }) => {
        state.globalException = payload
      })
  },
})

export const { resetGlobalException, addRouteHistory, setIsKeyboardShown, setKeyboardScreenY } = systemSlice.actions
