import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { selectHomeTabEntry } from './homeSlice'

export const isGoalRunning = (goal: api.HomeUserGoalsItem) => goal.completed === 0

/** The goal as the held Sell page shows it. */
export const selectHomeGoal = (state: AppState) =>
  selectHomeTabEntry(state, api.HomeTab.SELL).data?.contents?.userBalanceContent?.lists.find(
    ({ goalsItem }) => goalsItem,
  )?.goalsItem
