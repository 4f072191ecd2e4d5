/*
 * Puts a "Clear all" button in the header of the current screen, for debug screens that hold a
 * list of overrides.
 */
import { useLayoutEffect } from 'react'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { type AppThunk, useAppDispatch } from '@/core/store/hooks'
import type { PendingOperation } from '@/core/store/types'
import { TextButton } from '@/design'

/**
 * The function passed as clearAll should keep its identity between renders, as an imported
 * operation does. An inline function would set the header options again on every render.
 */
export function useClearAllButton(isEnabled: boolean, clearAll: () => AppThunk<PendingOperation>) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()

  // A layout effect sets the button before the screen is painted. The header keeps the element it
  // was given, so isEnabled has to be a dependency or the button would stay in its first state.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <TextButton
          kind="text"
          omitPadding
          title="Clear all"
          disabled={!isEnabled}
          onPress={() => dispatch(clearAll())}
        />
      ),
    })
  }, [navigation, dispatch, isEnabled, clearAll])
}
