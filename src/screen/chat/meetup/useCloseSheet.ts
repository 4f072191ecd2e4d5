import { StackActions } from '@react-navigation/native'
import { useCallback } from 'react'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRoute } from '@/core/navigation/useAppRoute'

/** Removes the sheet's own route and no other, also when the user has closed it while an answer was on its way. */
export function useCloseSheet() {
  const navigation = useAppNavigation()
  const { key } = useAppRoute()
  return useCallback(
    () => navigation.dispatch({ ...StackActions.pop(), source: key, target: navigation.getState().key }),
    [navigation, key],
  )
}
