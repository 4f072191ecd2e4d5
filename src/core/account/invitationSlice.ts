import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { getInvitationStatus, getInvitationUrl, postInviteEmail } from '@/core/api/endpoints/invitation'
import {
  restoreInvitationCode,
  restoreReferralWelcomeDialogViewed,
  updateInvitationCode,
  updateReferralWelcomeDialogViewed,
} from '@/core/preferences/invitationPreferences'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import type { AppState } from '@/core/store/types'
import type { DeviceContact } from '@/platform/contacts'
import { api } from '@/schema/api'
import { getContacts, verifyInvitationCode } from './invitationOperations'

type InvitationState = {
  /** From a link that was opened while signed out. */
  invitationCode?: string
  /** Typed at sign-up and found valid. */
  invitationCodeManualInput?: string
  referralWelcomeDialogViewed?: boolean
  invitationUrlResponse?: api.GetIvUrlResponse
  contacts: DeviceContact[]
  /** By e-mail address or phone number: whether an invitation has gone out, or is going. */
  invitations: Record<string, boolean>
  statusPage: Loadable<api.InvitationStatusPageResponse>
}

const initialState: InvitationState = { contacts: [], invitations: {}, statusPage: emptyLoadable() }

export const invitationSlice = createSlice({
  name: 'invitation',
  initialState,
  reducers: {
    updatePhoneNumberInvitation(state, { payload }: PayloadAction<string>) {
      state.invitations[payload] = true
    },
  },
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
      .addCase(getInvitationUrl.fulfilled, (state, { payload }) => {
        state.invitationUrlResponse = payload
      })
      .addCase(getContacts.fulfilled, (state, { payload }) => {
        state.contacts = payload
      })
      .addCase(postInviteEmail.pending, (state, { meta }) => {
        state.invitations[meta.arg.data.inviteeEmail] = true
      })
      .addCase(postInviteEmail.fulfilled, (state, { meta, payload }) => {
        const { SUCCESS } = api.SendInviteEmailResponse.SendEmailResult
        state.invitations[meta.arg.data.inviteeEmail] = payload.inviteEmailSent === SUCCESS
      })
      .addCase(postInviteEmail.rejected, (state, { meta }) => {
        state.invitations[meta.arg.data.inviteeEmail] = false
      })
      .addCase(getInvitationStatus.pending, (state, action) => loadRequested(state.statusPage, action))
      .addCase(getInvitationStatus.fulfilled, (state, action) => {
        loadArrived(state.statusPage, action, action.payload)
      })
      .addCase(getInvitationStatus.rejected, (state, action) => loadFailed(state.statusPage, action))
  },
})

export const selectInvitationCodeInEffect = ({ invitation }: AppState) =>
  invitation.invitationCodeManualInput ?? invitation.invitationCode
