/*
 * Leads the header's close button and the hardware back key to one callback, and turns off the
 * back gesture, which would leave the screen without calling it.
 */
import { useNavigation } from '@react-navigation/native'
import { useCallback, useLayoutEffect } from 'react'
import { useHardwareBack } from '@/core/navigation/useHardwareBack'
import { NavigationCloseButton } from '@/design'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'

/** Gives the screen a close button and makes `onPress` the only way back. */
export function useDismissScreenLayout(onPress: () => void) {
  const navigation = useNavigation()
  const latest = useAutoUpdatedRef(onPress)

  useLayoutEffect(() => {
    navigation.setOptions({
      gestureEnabled: false,
      // Reads the ref at the press, so a new `onPress` counts without setting the options again.
      headerLeft: () => <NavigationCloseButton onPress={() => latest.current()} />,
    })
  }, [navigation, latest])

  useHardwareBack(useCallback(() => latest.current(), [latest]))
}
