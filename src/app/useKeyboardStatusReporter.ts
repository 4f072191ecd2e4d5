import { useEffect } from 'react'
import { Keyboard, Platform, useWindowDimensions } from 'react-native'
import { useAppDispatch } from '@/core/store/hooks'
import { setIsKeyboardShown, setKeyboardScreenY } from '@/core/store/systemSlice'

// Android reports the keyboard only after it has moved.
const EVENTS =
  Platform.OS === 'ios'
    ? ({ show: 'keyboardWillShow', hide: 'keyboardWillHide', frame: 'keyboardDidChangeFrame' } as const)
    : ({ show: 'keyboardDidShow', hide: 'keyboardDidHide', frame: 'keyboardDidShow' } as const)

export function useKeyboardStatusReporter() {
  const dispatch = useAppDispatch()
  const { height } = useWindowDimensions()

  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(EVENTS.show, () => dispatch(setIsKeyboardShown(true))),
      Keyboard.addListener(EVENTS.hide, () => dispatch(setIsKeyboardShown(false))),
      Keyboard.addListener(EVENTS.frame, ({ endCoordinates: { screenY } }) => {
        if (screenY > 0 && screenY < height) dispatch(setKeyboardScreenY(screenY))
      }),
    ]
    return () => {
      for (const subscription of subscriptions) subscription.remove()
    }
  }, [dispatch, height])
}
