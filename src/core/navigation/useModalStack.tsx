import type { StackNavigationOptions } from '@react-navigation/stack'
import { useMemo } from 'react'
import { NavigationCloseButton } from '@/design'
import { useAppNavigation } from './useAppNavigation'

/** For the navigator of a modal: `close` removes the whole modal, and `firstScreenOptions` give it a close button. */
export function useModalStack() {
  const navigation = useAppNavigation()
  return useMemo(() => {
    const close = () => navigation.pop()
    const firstScreenOptions: StackNavigationOptions = { headerLeft: () => <NavigationCloseButton onPress={close} /> }
    return { close, firstScreenOptions }
  }, [navigation])
}
