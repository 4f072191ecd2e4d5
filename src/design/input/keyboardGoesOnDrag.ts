import { Platform } from 'react-native'

/**
 * A list's `keyboardDismissMode` where a drag puts the keyboard away. In the browser every scroll would count as a
 * drag, also that of a screen that is just closing, and the focused field would lose the next letters.
 */
export const keyboardGoesOnDrag = Platform.OS === 'web' ? 'none' : 'on-drag'
