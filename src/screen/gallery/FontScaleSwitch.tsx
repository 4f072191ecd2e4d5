/*
 * Draws a pill that switches the font scale in `FontScaleContext` between 1 and 2. It keeps no
 * state of its own: the context value decides both its look and what the next press does.
 */
import { use } from 'react'
import { StyleSheet } from 'react-native'
import { colors, FontScaleContext, Pressable, spacings, Text } from '@/design'

const LARGE_FONT_SCALE = 2

/** Acts on the whole app, so that any screen can be looked at with large text. */
export function FontScaleSwitch() {
  const { fontScale, overrideFontScale } = use(FontScaleContext)
  // A threshold, not an equality: at 1.3 the switch reads as off and a press sets 2, while at 2.5
  // it reads as on and a press sets 1. Without `overrideFontScale` in the context, a press does
  // nothing.
  const isLarge = fontScale >= LARGE_FONT_SCALE
  return (
    <Pressable
      accessibilityRole="switch"
      accessibilityLabel="Large text"
      accessibilityState={{ checked: isLarge }}
      hitSlop={spacings.tiny}
      style={[styles.pill, isLarge && styles.on]}
      onPress={() => overrideFontScale?.(isLarge ? 1 : LARGE_FONT_SCALE)}
    >
      <Text typography="h6" color={isLarge ? 'white' : 'darkGray'} allowFontScaling={false}>
        Aa 2×
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  pill: {
    paddingVertical: spacings.micro,
    paddingHorizontal: spacings.xxSmall,
    borderRadius: 14,
    backgroundColor: colors.ultraLightGray,
  },
  on: { backgroundColor: colors.primary },
})
