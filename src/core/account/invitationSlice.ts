import { createSlice } from '@reduxjs/toolkit'
import {
  restoreInvitationCode,
  restoreReferralWelcomeDialogViewed,
  updateInvitationCode,
  updateReferralWelcomeDialogViewed,
} from '@/core/preferences/invitationPreferences'
import type { AppState } from '@/core/store/types'
import { verifyInvitationCode } from './invitationOperations'

type InvitationState = {
  /** From a link that was opened while signed out. */
  invitationCode?: string
  /** Typed at sign-up and found valid. */
  invitationCodeManualInput?: string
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
      .addCase(verifyInvitationCode.fulfilled, (state, { payload, meta }) => {
        if (payload.isValid) state.invitationCodeManualInput = meta.arg
      })
      .addCase(updateReferralWelcomeDialogViewed.pending, (state, { meta }) => {
        state.referralWelcomeDialogViewed = meta.arg
      })
      .addCase(restoreReferralWelcomeDialogViewed.fulfilled, (state, { payload }) => {
        state.referralWelcomeDialogViewed = payload
      })
  },
})

export const selectInvitationCodeInEffect = ({ invitation }: AppState) =>
  invitation.invitationCodeManualInput ?? invitation.invitationCode
