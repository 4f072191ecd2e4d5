import { useBottomSheetInternal } from '@gorhom/bottom-sheet'
import { useMemo } from 'react'
import type { TextInputProps } from 'react-native'

type Handlers = Required<Pick<TextInputProps, 'onFocus' | 'onBlur'>>

/** A sheet follows the keyboard only while it knows that one of its fields has the focus. */
export function useBottomSheetIntegration({ onFocus, onBlur }: Partial<Handlers>) {
  const keyboard = useBottomSheetInternal(true)?.animatedKeyboardState
  return useMemo<Handlers>(
    () => ({
      onFocus(event) {
        keyboard?.set({ ...keyboard.get(), target: event.nativeEvent.target })
        onFocus?.(event)
      },
      onBlur(event) {
        // The next field may have reported its focus already.
        if (keyboard && keyboard.get().target === event.nativeEvent.target)
          keyboard.set({ ...keyboard.get(), target: undefined })
        onBlur?.(event)
      },
    }),
    [keyboard, onFocus, onBlur],
  )
}
