import { Platform, type ViewProps } from 'react-native'

/**
 * Says what a drawing shows. Inside a row it speaks with the row: iOS needs an accessible element for that, while on
 * Android one would be a stop of its own, and a view that only lays out would be left out together with its label.
 */
export const spokenPicture = (label: string): ViewProps => ({
  role: 'img',
  accessibilityLabel: label,
  accessible: Platform.OS === 'ios',
  importantForAccessibility: 'yes',
})
