import { Platform } from 'react-native'

/**
 * Props for a button that shows only while its field has the focus. The browser moves the focus when the mouse
 * goes down, and the button would be gone before the press ends.
 */
export const keepsFieldFocused: object =
  Platform.OS === 'web' ? { onMouseDown: (event: Event) => event.preventDefault() } : {}
