/*
 * Holds the variants, their overrides and two facts about rewards. After the first successful
 * fetch a later one changes only flags that have no variant yet or update in real time, until
 * initialize is dispatched. Overrides sit beside the assigned variants, so removing one brings the
 * assigned variant back.
 */
import { createSlice } from '@reduxjs/toolkit'
import { checkIsRewardsTargetedUser } from '@/core/api/endpoints/rewards'
import { logout } from '@/core/store/authOperations'
import {
  clearAllExperimentOverrides,
  fetchAllFeatureFlags,
  removeExperimentOverride,
  restoreAllExperimentOverrides,
  updateExperimentOverride,
} from './experimentOperations'
import { initialExperimentsFlags } from './flags'

type ExperimentState = {
  initialized: boolean
  flags: typeof initialExperimentsFlags
  isRewardsUser?: boolean
  canGetStickerRewards?: boolean
}

const FIRST_VARIANT_WITH_STICKER_REWARDS = 4

const initialState: ExperimentState = { initialized: false, flags: initialExperimentsFlags }

export const experimentSlice = createSlice({
  name: 'experiment',
  initialState,
  reducers: {
    /** Lets the next fetch assign every flag anew. */
    initialize(state) {
      // The old variants stay in force until that fetch succeeds.
      state.initialized = false
    },
  },
  extraReducers(builder) {
    builder
      .addCase(fetchAllFeatureFlags.fulfilled, (state, { payload: variants }) => {
        // Without an answer initialized keeps its value, so a first fetch that brought nothing
        // does not close the flags.
        if (!variants) return
        for (const [name, flag] of Object.entries(state.flags)) {
          // With cents at 2, a later answer of 1 is ignored. A flag at 0 is closed too, because
          // only undefined counts as unassigned.
          const isOpen = !state.initialized || flag.updateInRealTime || flag.assignedVariant === undefined
          // A null becomes undefined, which leaves the flag open to the next fetch.
          if (isOpen) flag.assignedVariant = variants[name] ?? undefined
        }
        // Has to come after the loop, which still needs the old value.
        state.initialized = true
      })
      .addCase(updateExperimentOverride.fulfilled, (state, { meta: { arg } }) => {
        state.flags[arg.name].overrideVariant = arg.override
      })
      .addCase(removeExperimentOverride.fulfilled, (state, { meta: { arg: name } }) => {
        state.flags[name].overrideVariant = undefined
      })
      .addCase(restoreAllExperimentOverrides.fulfilled, (state, { payload: overrides = {} }) => {
        for (const [name, flag] of Object.entries(state.flags)) {
          // The test is for the name, so flags that storage does not mention keep the override
          // they have.
          if (name in overrides) flag.overrideVariant = overrides[name]
        }
      })
      .addCase(clearAllExperimentOverrides.fulfilled, (state) => {
        for (const flag of Object.values(state.flags)) flag.overrideVariant = undefined
      })
      .addCase(checkIsRewardsTargetedUser.fulfilled, (state, { payload }) => {
        state.isRewardsUser = payload.isTargetedUser
        state.canGetStickerRewards = payload.webRewardsMvpVariant >= FIRST_VARIANT_WITH_STICKER_REWARDS
      })
      // The flags outlive a sign-out, but these two are facts about the user.
      .addCase(logout.pending, (state) => {
        // Happens when the sign-out starts, so it holds even if the sign-out then fails.
        state.isRewardsUser = undefined
        state.canGetStickerRewards = undefined
      })
  },
})
