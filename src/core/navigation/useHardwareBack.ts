import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { backKey } from '@/platform/backKey'
import { noop } from '@/util/values'

/** While the screen has the focus, the phone's back key does this instead of going back. */
export function useHardwareBack(onPress: () => void) {
  useFocusEffect(
    useCallback(() => {
      const listener = backKey.onPress(onPress)
      return () => listener.remove()
    }, [onPress]),
  )
}

export const useIgnoreHardwareBack = () => useHardwareBack(noop)
