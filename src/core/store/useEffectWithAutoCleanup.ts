import { useFocusEffect } from '@react-navigation/native'
import { type DependencyList, useCallback, useEffect } from 'react'
import { useAppDispatch } from './hooks'
import { type Effect, runWithAutoCleanup } from './runWithAutoCleanup'

function useRun(effect: Effect, dependencies: DependencyList) {
  const dispatch = useAppDispatch()
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller's list stands for the effect, and is checked there
  return useCallback(() => runWithAutoCleanup(dispatch, effect), [dispatch, ...dependencies])
}

export function useEffectWithAutoCleanup(effect: Effect, dependencies: DependencyList = []) {
  const run = useRun(effect, dependencies)
  useEffect(() => run(), [run])
}

export function useFocusEffectWithAutoCleanup(effect: Effect, dependencies: DependencyList = []) {
  useFocusEffect(useRun(effect, dependencies))
}
