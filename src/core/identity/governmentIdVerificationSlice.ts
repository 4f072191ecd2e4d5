/*
 * Keeps the status of the government ID check and the CIP addresses in the store, both as
 * loadables. The requests' pending, fulfilled and rejected actions move them along, and a
 * successful Jumio submission sets the status without waiting for a reload. The two selectors at
 * the end read the user's profile instead of this slice.
 */
import { createSlice } from '@reduxjs/toolkit'
import { getCip, getKycVerificationStatus, submitJumio } from '@/core/api/endpoints/kyc'
import { createAppSelector } from '@/core/store/createAppSelector'
import { makeSelectCurrentUserProfile } from '@/core/store/currentUserSelectors'
import { emptyLoadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import { api } from '@/schema/api'

export const governmentIdVerificationSlice = createSlice({
  name: 'governmentVerification',
  initialState: {
    verificationStatus: emptyLoadable<api.KycRequestVerificationStatus>(),
    cipAddresses: emptyLoadable<api.KycCipAddress[]>(),
  },
  reducers: {},
  // The slice has no actions of its own; its state changes through the thunks handled here.
  extraReducers(builder) {
    builder
      .addCase(getKycVerificationStatus.pending, (state, action) => loadRequested(state.verificationStatus, action))
      .addCase(getKycVerificationStatus.fulfilled, (state, action) => {
        loadArrived(state.verificationStatus, action, action.payload.kycRequestVerificationStatus)
      })
      .addCase(getKycVerificationStatus.rejected, (state, action) => loadFailed(state.verificationStatus, action))
      .addCase(submitJumio.fulfilled, (state, { meta }) => {
        // At once, so that a failed reload doesn't ask for the document a second time.
        if (meta.arg.data.status !== api.PostKycGovtIdJumioSubmitRequest.Status.SUCCESS) return
        const data = api.KycRequestVerificationStatus.KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_IN_PROGRESS
        // The whole loadable is replaced, so nothing that an earlier request left in it, such as
        // an error, remains.
        state.verificationStatus = { status: 'loaded', data }
      })
      .addCase(getCip.pending, (state, action) => loadRequested(state.cipAddresses, action))
      .addCase(getCip.fulfilled, (state, action) => {
        loadArrived(state.cipAddresses, action, action.payload.addresses)
      })
      .addCase(getCip.rejected, (state, action) => loadFailed(state.cipAddresses, action))
  },
})

/**
 * A factory, so that a caller can hold a selector with its own memo. While there is no profile the
 * answer is false.
 */
export const makeSelectGovernmentIdIsVerified = () =>
  createAppSelector(
    'makeSelectGovernmentIdIsVerified',
    [makeSelectCurrentUserProfile()],
    (profile) => profile?.kycVerificationStatus === api.KycVerificationStatus.VERIFIED,
  )

/**
 * The status set after submitJumio doesn't make this true; that takes a profile whose own status
 * is IN_PROGRESS.
 */
export const makeSelectGovernmentIdIsInReview = () =>
  createAppSelector(
    'makeSelectGovernmentIdIsInReview',
    [makeSelectCurrentUserProfile()],
    (profile) => profile?.kycVerificationStatus === api.KycVerificationStatus.IN_PROGRESS,
  )
