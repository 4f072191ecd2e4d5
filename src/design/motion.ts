import { LayoutAnimation, Platform } from 'react-native'

/** The browser has no native animation driver and warns when asked for it. */
export const hasNativeDriver = Platform.OS !== 'web'

/** Eases the next change of layout. Android draws these animations wrongly, the browser not at all. */
export function animateNextLayout() {
  if (Platform.OS === 'ios') LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut)
}
