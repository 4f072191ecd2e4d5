/*
 * Celebrates a goal that is no longer running: adds to the count of completed goals, records the
 * goal's `completed` value and opens the Goals screen with the amount earned. The recorded value
 * keeps the same completion from being celebrated again.
 */
import { useEffect } from 'react'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { incrementGoalsCompletedCount, setGoalCompletedId } from '@/core/preferences/goalPreferences'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { isGoalRunning } from '../goals'

export function useGoalCelebration(goal: api.HomeUserGoalsItem) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { completed, progressAmount } = goal
  // Nothing counts as new until `isRestored` is true, so a completion still missing from the list
  // before then opens no screen.
  const isNewlyCompleted = useAppSelector(
    (state) => state.goal.isRestored && !isGoalRunning(goal) && !state.goal.goalCompletedIds.includes(completed),
  )

  useEffect(() => {
    if (!isNewlyCompleted) return
    dispatch(incrementGoalsCompletedCount())
    dispatch(setGoalCompletedId(completed))
    navigation.navigate('Goals', { mode: 'complete', earned: progressAmount })
  }, [isNewlyCompleted, completed, progressAmount, dispatch, navigation])
}
