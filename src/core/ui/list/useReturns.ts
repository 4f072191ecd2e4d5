import { useFocusEffect, useNavigation } from '@react-navigation/native'
import { useCallback } from 'react'
import { toMS } from '@/util/toMS'
import { useAppActiveEffect } from '@/util/useAppActiveEffect'

/** Phones count every permission dialog and payment sheet as leaving the app. */
export const FRESH_FOR_APP_MS = toMS({ min: 5 })

/**
 * Calls back when the screen is shown, and when the app comes back to it. What was loaded within `freshFor`
 * milliseconds is new enough.
 */
export function useReturns(catchUp: (freshFor: number) => void) {
  const navigation = useNavigation()
  useFocusEffect(useCallback(() => catchUp(0), [catchUp]))
  useAppActiveEffect(() => {
    if (navigation.isFocused()) catchUp(FRESH_FOR_APP_MS)
  })
}
