import { StackActions } from '@react-navigation/native'
import type { StackNavigationOptions } from '@react-navigation/stack'
import { useMemo } from 'react'
import { NavigationCloseButton } from '@/design'
import { useAppNavigation } from './useAppNavigation'

/** For the navigator of a modal: `close` removes the whole modal, and `firstScreenOptions` give it a close button. */
export function useModalStack() {
  const navigation = useAppNavigation()
  return useMemo(() => {
    // Without the target this would close whatever is on top, such as a notice that has just opened.
    const close = () => navigation.dispatch({ ...StackActions.pop(), target: navigation.getState().key })
    const firstScreenOptions: StackNavigationOptions = { headerLeft: () => <NavigationCloseButton onPress={close} /> }
    return { close, firstScreenOptions }
  }, [navigation])
}
