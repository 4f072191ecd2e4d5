import { useEffect, useState } from 'react'
import { Dimensions, Keyboard } from 'react-native'

/** A tablet's floating keyboard is narrower than the window, and content need not make room for it. */
export function useIsFloatingKeyboard() {
  const [isFloating, setIsFloating] = useState(false)
  useEffect(() => {
    const subscription = Keyboard.addListener('keyboardWillChangeFrame', ({ endCoordinates }) =>
      setIsFloating(endCoordinates.width < Dimensions.get('window').width),
    )
    return () => subscription.remove()
  }, [])
  return isFloating
}
