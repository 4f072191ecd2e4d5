import { useEffect } from 'react'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { incrementGoalsCompletedCount, setGoalCompletedId } from '@/core/preferences/goalPreferences'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { isGoalRunning } from '../goals'

// Only one id is stored: without this, two completed goals would take turns for ever.
const celebratedInThisRun = new Set<number>()

export function useGoalCelebration(goal: api.HomeUserGoalsItem) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { completed, progressAmount } = goal
  const isNewlyCompleted = useAppSelector(
    (state) => state.goal.isRestored && !isGoalRunning(goal) && completed !== state.goal.goalCompletedId,
  )

  useEffect(() => {
    if (!isNewlyCompleted || celebratedInThisRun.has(completed)) return
    celebratedInThisRun.add(completed)
    dispatch(incrementGoalsCompletedCount())
    dispatch(setGoalCompletedId(completed))
    navigation.navigate('Goals', { mode: 'complete', earned: progressAmount })
  }, [isNewlyCompleted, completed, progressAmount, dispatch, navigation])
}
