/*
 * Keeps what decides whether the offer tutorial is shown, and combines it with an experiment in a
 * selector. The slice has no actions of its own: its state changes when the profile request or the
 * preference thunks report progress.
 */
import { createSlice } from '@reduxjs/toolkit'
import { getOnboardingProfile } from '@/core/api/endpoints/me'
import { selectExperimentVariant } from '@/core/experiments/experimentSelectors'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { markOfferTutorialSeen, restoreHasSeenOfferTutorial } from './offerPreferences'

type OfferState = { offerTutorialEligibility: api.UserOnboardingProfile.Eligibility; hasSeenOfferTutorial?: boolean }

const { Eligibility } = api.UserOnboardingProfile

/**
 * Unknown isn't eligible, so the tutorial stays hidden until a profile has arrived.
 */
const initialState: OfferState = { offerTutorialEligibility: Eligibility.Eligibility_UNKNOWN }

export const offerSlice = createSlice({
  name: 'offer',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getOnboardingProfile.fulfilled, (state, { payload: { profile } }) => {
        // An answer without a profile keeps the eligibility known so far.
        if (profile) state.offerTutorialEligibility = profile.offer
      })
      .addCase(markOfferTutorialSeen.pending, (state) => {
        // Set on pending, so the tutorial goes away without waiting for the thunk to finish. No
        // case takes it back on a rejection.
        state.hasSeenOfferTutorial = true
      })
      .addCase(restoreHasSeenOfferTutorial.fulfilled, (state, { payload }) => {
        state.hasSeenOfferTutorial = payload
      })
  },
})

/**
 * The variant is compared by order, so one numbered above EXPERIMENT qualifies as well.
 */
export const makeShowOfferTutorial = () => (state: AppState) =>
  selectExperimentVariant(state, 'app-intro-offer-guide') >= BaseExperimentVariant.EXPERIMENT &&
  !state.offer.hasSeenOfferTutorial &&
  state.offer.offerTutorialEligibility === Eligibility.Eligibility_ELIGIBLE
