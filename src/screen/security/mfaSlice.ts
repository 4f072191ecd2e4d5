import { createSlice } from '@reduxjs/toolkit'
import type { AppState } from '@/core/store/types'
import { api, type Fields } from '@/schema/api'
import { getMfaOptInStatus, toggleLocalMfaStatus } from './mfaOperations'

type MFAState = { statuses: Partial<Record<api.MFAType, Fields<api.OptInStatus>>> }

const { YES, NO } = api.OptInStatus.Status

const initialState: MFAState = { statuses: {} }

export const MFASlice = createSlice({
  name: 'mfa',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getMfaOptInStatus.fulfilled, (state, { payload }) => {
        state.statuses = Object.fromEntries(payload.statuses.map((row) => [row.type, { ...row }]))
      })
      .addCase(toggleLocalMfaStatus.fulfilled, (state, { payload }) => {
        const row = state.statuses[payload.type]
        if (row) row.status = row.status === YES ? NO : YES
      })
  },
})

export const selectIsSmsMfaOn = (state: AppState) => state.mfa.statuses[api.MFAType.MFA_TYPE_SMS]?.status === YES
