import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { BackHandler, Platform } from 'react-native'
import { noop } from '@/util/values'

/** While the screen has the focus, the phone's back button does this instead of going back. */
export function useHardwareBack(onPress: () => void) {
  useFocusEffect(
    useCallback(() => {
      if (Platform.OS !== 'android') return
      const listener = BackHandler.addEventListener('hardwareBackPress', () => {
        onPress()
        return true
      })
      return () => listener.remove()
    }, [onPress]),
  )
}

export const useIgnoreHardwareBack = () => useHardwareBack(noop)
