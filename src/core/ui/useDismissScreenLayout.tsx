import { useFocusEffect, useNavigation } from '@react-navigation/native'
import { useCallback, useLayoutEffect } from 'react'
import { BackHandler, Platform } from 'react-native'
import { NavigationCloseButton } from '@/design'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'

/** Gives the screen a close button and makes `onPress` the only way back. */
export function useDismissScreenLayout(onPress: () => void) {
  const navigation = useNavigation()
  const latest = useAutoUpdatedRef(onPress)

  useLayoutEffect(() => {
    navigation.setOptions({
      gestureEnabled: false,
      headerLeft: () => <NavigationCloseButton onPress={() => latest.current()} />,
    })
  }, [navigation, latest])

  useFocusEffect(
    useCallback(() => {
      if (Platform.OS !== 'android') return
      const listener = BackHandler.addEventListener('hardwareBackPress', () => {
        latest.current()
        return true
      })
      return () => listener.remove()
    }, [latest]),
  )
}
