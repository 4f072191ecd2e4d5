import { createSlice } from '@reduxjs/toolkit'
import { incrementGoalsCompletedCount, restoreGoals, setGoalCompletedId } from '@/core/preferences/goalPreferences'

type GoalState = {
  /** Until then the two counters say nothing about what was celebrated on this phone. */
  isRestored: boolean
  goalsCompletedCount: number
  goalCompletedId: number
}

const initialState: GoalState = { isRestored: false, goalsCompletedCount: 0, goalCompletedId: 0 }

export const goalSlice = createSlice({
  name: 'goal',
  initialState,
  reducers: {},
  extraReducers: (builder) => {
    builder
      .addCase(restoreGoals.fulfilled, (state, { payload }) => ({ ...state, ...payload, isRestored: true }))
      .addCase(restoreGoals.rejected, (state) => ({ ...state, isRestored: true }))
      .addCase(setGoalCompletedId.fulfilled, (state, { payload }) => ({ ...state, ...payload }))
      .addCase(incrementGoalsCompletedCount.fulfilled, (state, { payload }) => ({ ...state, ...payload }))
  },
})
