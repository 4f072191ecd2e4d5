import { createSlice } from '@reduxjs/toolkit'
import type { api } from '@/schema/api'
import {
  logout,
  restoreCurrentUser,
  restoreToken,
  restoreUUID,
  updateCurrentUser,
  updateToken,
  updateUUID,
} from './authOperations'
import { updateAndroidGeneratedId, updateIVCert } from './deviceCertOperations'
import type { AppState } from './types'

type AuthState = {
  /** When the app session began, in seconds. */
  session: number
  token?: api.Token
  uuid?: string
  currentUserID?: string
  ivCert?: string
  androidGeneratedId?: string
}

const SESSION_SECONDS = 900

const nowInSeconds = () => Math.floor(Date.now() / 1000)

export const isSessionOver = (session: number) => nowInSeconds() - session > SESSION_SECONDS

export const authSlice = createSlice({
  name: 'auth',
  initialState: (): AuthState => ({ session: nowInSeconds() }),
  reducers: {
    updateSession(state) {
      if (isSessionOver(state.session)) state.session = nowInSeconds()
    },
  },
  // Updates count when they start, so the next request sees them without waiting for storage.
  extraReducers(builder) {
    builder
      .addCase(restoreToken.fulfilled, (state, { payload }) => {
        state.token = payload
      })
      .addCase(updateToken.pending, (state, { meta }) => {
        state.token = meta.arg ?? undefined
      })
      .addCase(restoreUUID.fulfilled, (state, { payload }) => {
        state.uuid = payload
      })
      .addCase(updateUUID.pending, (state, { meta }) => {
        state.uuid = meta.arg
      })
      .addCase(restoreCurrentUser.fulfilled, (state, { payload }) => {
        state.currentUserID = payload?.id
      })
      .addCase(updateCurrentUser.pending, (state, { meta }) => {
        state.currentUserID = meta.arg?.id
      })
      .addCase(updateIVCert.pending, (state, { meta }) => {
        state.ivCert = meta.arg
      })
      .addCase(updateAndroidGeneratedId.pending, (state, { meta }) => {
        state.androidGeneratedId = meta.arg
      })
      .addCase(logout.pending, (state) => {
        state.token = undefined
        state.currentUserID = undefined
      })
  },
})

export const { updateSession } = authSlice.actions

export const selectCurrentUserID = (state: AppState) => state.auth.currentUserID
