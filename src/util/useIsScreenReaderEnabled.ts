import { useCallback, useEffect, useState } from 'react'
import { AccessibilityInfo, Platform } from 'react-native'
import { useAppActiveEffect } from './useAppActiveEffect'
import { noop } from './values'

/** No value until the platform has answered. */
export function useIsScreenReaderEnabled() {
  // A browser can't tell, and its kit answers yes for everybody.
  const [isEnabled, setIsEnabled] = useState(Platform.OS === 'web' ? false : undefined)

  const ask = useCallback(() => {
    if (Platform.OS !== 'web') AccessibilityInfo.isScreenReaderEnabled().then(setIsEnabled, noop)
  }, [])
  useEffect(ask, [ask])
  useAppActiveEffect(ask)

  return isEnabled
}
