/*
 * Keeps the goals state: completed goals restored from preferences, the presets, the running goal
 * and the selection being edited. The sheets write the selection, and a newly loaded goal
 * overwrites it.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { getGoalLatest, getGoalPresets } from '@/core/api/endpoints/goal'
import { incrementGoalsCompletedCount, restoreGoals, setGoalCompletedId } from '@/core/preferences/goalPreferences'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import type { api } from '@/schema/api'

const CUSTOM_GOAL_TYPE = 6

/**
 * Undefined, meaning nothing chosen yet, is not custom.
 */
export const isGoalTypeCustom = (goalTypeId: number | undefined) => goalTypeId === CUSTOM_GOAL_TYPE

type GoalState = {
  /** Until then the next two say nothing about what was celebrated on this phone. */
  isRestored: boolean
  goalsCompletedCount: number
  goalCompletedIds: number[]
  preset: Loadable<api.GoalStartPreset>
  /** Null when the user has no goal or has reached it. */
  running: Loadable<api.Goal | null>
  selectedGoalTypeId?: number
  selectedGoalDescription?: string
}

const initialState: GoalState = {
  isRestored: false,
  goalsCompletedCount: 0,
  goalCompletedIds: [],
  preset: emptyLoadable(),
  running: emptyLoadable(),
}

export const goalSlice = createSlice({
  name: 'goal',
  initialState,
  reducers: {
    setSelectedGoalTypeId(state, { payload }: PayloadAction<{ goalTypeId: number }>) {
      state.selectedGoalTypeId = payload.goalTypeId
    },
    setSelectedGoalDescription(state, { payload }: PayloadAction<{ goalDescription: string }>) {
      state.selectedGoalDescription = payload.goalDescription
    },
    /** The next opening must not act on a goal that may have been reached meanwhile. */
    goalsClosed(state) {
      state.running = emptyLoadable()
    },
  },
  // A failed restore also sets isRestored, so code waiting for it isn't held up for good. A
  // completed id is added while its saving is still pending, so it counts at once; void hides the
  // number push returns, which Immer would take for a new state.
  extraReducers: (builder) => {
    builder
      .addCase(restoreGoals.fulfilled, (state, { payload }) => ({ ...state, ...payload, isRestored: true }))
      .addCase(restoreGoals.rejected, (state) => ({ ...state, isRestored: true }))
      .addCase(setGoalCompletedId.pending, (state, { meta }) => void state.goalCompletedIds.push(meta.arg))
      .addCase(incrementGoalsCompletedCount.fulfilled, (state, { payload }) => ({ ...state, ...payload }))
      .addCase(getGoalPresets.pending, (state, action) => loadRequested(state.preset, action))
      .addCase(getGoalPresets.fulfilled, (state, action) => void loadArrived(state.preset, action, action.payload))
      .addCase(getGoalPresets.rejected, (state, action) => loadFailed(state.preset, action))
      .addCase(getGoalLatest.pending, (state, action) => {
        // Starts from empty, so an old goal isn't shown while the new one loads.
        state.running = emptyLoadable()
        loadRequested(state.running, action)
      })
      .addCase(getGoalLatest.fulfilled, (state, action) => {
        // An id of 0 means no goal. Id 12 with completed 0 is kept; with completed 1 it becomes
        // null.
        const goal = action.payload.id !== 0 && action.payload.completed === 0 ? action.payload : null
        // An answer that loadArrived turns down must not touch the selection either. An accepted
        // null clears it.
        if (!loadArrived(state.running, action, goal)) return
        state.selectedGoalTypeId = goal?.typeId
        state.selectedGoalDescription = goal?.description
      })
      .addCase(getGoalLatest.rejected, (state, action) => loadFailed(state.running, action))
  },
})

export const { setSelectedGoalTypeId, setSelectedGoalDescription, goalsClosed } = goalSlice.actions
