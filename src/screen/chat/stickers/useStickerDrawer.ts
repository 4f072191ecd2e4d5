/*
 * Decides whether the sticker drawer or the keyboard takes the lower part of the screen. Events go
 * through a reducer, and effects carry out what the new state asks for: dismissing the keyboard,
 * clearing the selected sticker or focusing the input.
 */
import { type RefObject, useEffect, useMemo, useReducer } from 'react'
import { Keyboard, useWindowDimensions } from 'react-native'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { TextInputHandle } from '@/design'
import { isSamsungAndroid13 } from '@/platform/isSamsungAndroid13'
import { clearSelectedSticker } from './stickersSlice'

const SHARE_ABOVE_DRAWER = 0.6
/** These phones show no keyboard for a focus that comes sooner. */
const SAMSUNG_FOCUS_DELAY_MS = 100

/** `isStatic`: the content keeps a fixed height, so that it doesn't jump while drawer and keyboard change places. */
type State = { isOpen: boolean; isStatic: boolean; wantsFocus: boolean }

/**
 * Compared by identity in `next`, so a closed state must be this very object and not a copy.
 */
const CLOSED: State = { isOpen: false, isStatic: false, wantsFocus: false }

function next(state: State, event: 'toggle' | 'focus' | 'blur' | 'backgroundTouch'): State {
  switch (event) {
    case 'toggle':
      // Closing by the button asks for the keyboard back; opening doesn't.
      return { isOpen: !state.isOpen, isStatic: true, wantsFocus: state.isOpen }
    case 'focus':
      return state === CLOSED ? state : { ...state, isOpen: false, wantsFocus: false }
    case 'blur':
      // Opening the drawer dismisses the keyboard and so blurs the input. That blur must not close
      // the drawer again.
      return state.isOpen ? state : CLOSED
    case 'backgroundTouch':
      return CLOSED
  }
}

export type StickerDrawerControl = ReturnType<typeof useStickerDrawer>

export function useStickerDrawer(textInputRef: RefObject<TextInputHandle | null>) {
  const dispatch = useAppDispatch()
  const window = useWindowDimensions()
  const keyboardScreenY = useAppSelector((state) => state.system.keyboardScreenY)
  const [{ isOpen, isStatic, wantsFocus }, send] = useReducer(next, CLOSED)

  useEffect(() => {
    if (isOpen) Keyboard.dismiss()
    else dispatch(clearSelectedSticker())
  }, [dispatch, isOpen])

  useEffect(() => {
    if (!wantsFocus) return
    const focus = () => textInputRef.current?.focus()
    if (!isSamsungAndroid13()) return focus()
    const timer = setTimeout(focus, SAMSUNG_FOCUS_DELAY_MS)
    // Opening the drawer again within the delay cancels the focus, which would otherwise close it.
    return () => clearTimeout(timer)
  }, [wantsFocus, textInputRef])

  const handlers = useMemo(
    () => ({
      onStickerDrawerToggle: () => send('toggle'),
      onTextInputFocus: () => send('focus'),
      onTextInputBlur: () => send('blur'),
      onBackgroundTouch: () => send('backgroundTouch'),
    }),
    [],
  )

  // In a window 800 high, the content ends at 480 above the open drawer.
  return {
    isStickerDrawerVisible: isOpen,
    isKeyboardAvoidingViewStatic: isStatic,
    /** Where the content ends in the window while it is static. */
    staticBottom: isOpen ? SHARE_ABOVE_DRAWER * window.height : (keyboardScreenY ?? window.height),
    ...handlers,
  }
}
