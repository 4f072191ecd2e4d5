import { Platform, type TextStyle } from 'react-native'

const inBrowser = { minWidth: 2, fieldSizing: 'content' }

/** On the phones an input takes the size of its text; the browser has to be told. */
export const growsWithText: TextStyle = Platform.OS === 'web' ? inBrowser : {}
