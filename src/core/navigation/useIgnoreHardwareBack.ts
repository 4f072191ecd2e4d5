import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { BackHandler, Platform } from 'react-native'

/** The phone's back button does nothing while the screen has the focus. */
export function useIgnoreHardwareBack() {
  useFocusEffect(
    useCallback(() => {
      if (Platform.OS !== 'android') return
      const listener = BackHandler.addEventListener('hardwareBackPress', () => true)
      return () => listener.remove()
    }, []),
  )
}
