import { Platform } from 'react-native'

function keepFocus(event: Event) {
  const isOnInput = event.target instanceof Element && event.target.matches('input, textarea')
  if (!isOnInput) event.preventDefault()
}

/**
 * Props for a field's frame and buttons. The browser moves the focus when the mouse goes down, and a button that shows
 * only while its field has the focus would be gone before the press ends.
 */
export const keepsFieldFocused: object = Platform.OS === 'web' ? { onMouseDown: keepFocus } : {}

/** Props for a button that shows only while its field has the focus. The Tab key would land on it just as it goes. */
export const goesWithFocus: object = Platform.OS === 'web' ? { ...keepsFieldFocused, tabIndex: -1 } : {}
