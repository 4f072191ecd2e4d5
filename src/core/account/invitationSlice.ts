import { createSlice } from '@reduxjs/toolkit'
import {
  restoreInvitationCode,
  restoreReferralWelcomeDialogViewed,
  updateInvitationCode,
  updateReferralWelcomeDialogViewed,
} from '@/core/preferences/invitationPreferences'

type InvitationState = {
  /** From a link that was opened while signed out. */
  invitationCode?: string
  referralWelcomeDialogViewed?: boolean
}

const initialState: InvitationState = {}

export const invitationSlice = createSlice({
  name: 'invitation',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(updateInvitationCode.pending, (state, { meta }) => {
        state.invitationCode = meta.arg ?? undefined
      })
      .addCase(restoreInvitationCode.fulfilled, (state, { payload }) => {
        state.invitationCode ??= payload
      })
      .addCase(updateReferralWelcomeDialogViewed.pending, (state, { meta }) => {
        state.referralWelcomeDialogViewed = meta.arg
      })
      .addCase(restoreReferralWelcomeDialogViewed.fulfilled, (state, { payload }) => {
        state.referralWelcomeDialogViewed = payload
      })
  },
})
