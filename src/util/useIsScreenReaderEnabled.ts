import { useCallback, useEffect, useState } from 'react'
import { AccessibilityInfo, Platform } from 'react-native'
import { useAppActiveEffect } from './useAppActiveEffect'
import { noop } from './values'

/** No value until the platform has answered. */
export function useIsScreenReaderEnabled() {
  const [isEnabled, setIsEnabled] = useState<boolean>()

  const ask = useCallback(() => {
    // A browser can't tell, and its kit answers yes for everybody.
    if (Platform.OS === 'web') setIsEnabled(false)
    else AccessibilityInfo.isScreenReaderEnabled().then(setIsEnabled, noop)
  }, [])
  useEffect(ask, [ask])
  useAppActiveEffect(ask)

  return isEnabled
}
