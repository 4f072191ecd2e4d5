/*
 * Draws a pill-shaped button with an icon and a one-line title. An outer view carries the shadow,
 * the caller's style and the other view props, while the pressable pill inside takes the press,
 * the ripple and the testID. The height hook rebuilds the pill's height from the same padding,
 * line height and font scale cap, so a change to one of them must reach both.
 */
import { type PressableProps, StyleSheet, View, type ViewProps } from 'react-native'
import { clipsRipple, PlatformPressable } from '../button/PlatformPressable'
import type { IconKind } from '../icon/glyphs'
import { Icon } from '../icon/Icon'
import { maxFontSizeMultipliers, usePixelRatioFontScale } from '../text/fontScale'
import { Text } from '../text/Text'
import { type ColorKey, colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'
import { typographies } from '../tokens/typographies'

type Props = ViewProps & {
  title: string
  iconKind: IconKind
  backgroundColor?: ColorKey
  iconColor?: string
  titleColor?: ColorKey
  android_ripple?: PressableProps['android_ripple']
  onPress?: () => void
}

// The longest title just fits a narrow phone.
const MAX_FONT_SCALE = maxFontSizeMultipliers.minA11y

export function FloatingActionButton({
  title,
  iconKind,
  backgroundColor = 'primary',
  iconColor = colors.white,
  titleColor = 'white',
  android_ripple,
  testID,
  style,
  onPress,
  ...viewProps
}: Props) {
  return (
    <View style={[styles.shadow, style]} {...viewProps}>
      <PlatformPressable
        highlightColor="black"
        android_ripple={android_ripple}
        hitSlop={spacings.micro}
        testID={testID}
        style={[styles.pill, { backgroundColor: colors[backgroundColor] }]}
        onPress={onPress}
      >
        <Icon kind={iconKind} color={iconColor} style={styles.icon} />
        <Text
          typography="h5"
          color={titleColor}
          numberOfLines={1}
          maxFontSizeMultiplier={MAX_FONT_SCALE}
          style={styles.title}
        >
          {title}
        </Text>
      </PlatformPressable>
    </View>
  )
}

/**
 * Beyond the cap the title stops growing, and so does this sum. The icon doesn't count, since its
 * negative margins bring 24 down to 22.
 */
export function useFloatingActionButtonHeight() {
  return 2 * spacings.tiny + Math.min(usePixelRatioFontScale(), MAX_FONT_SCALE) * typographies.h5.lineHeight
}

/**
 * With maxWidth outside and flexShrink on the title, a long title is cut short instead of widening
 * the button past its parent.
 */
const styles = StyleSheet.create({
  shadow: { maxWidth: '100%', borderRadius: 24, boxShadow: '0 2px 8px rgba(107, 107, 107, 0.2)' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: spacings.tiny,
    paddingHorizontal: spacings.xSmall,
    borderRadius: 24,
    ...clipsRipple,
  },
  // A glyph of 24 must not make the button higher than its line of 22.
  icon: { marginVertical: -1 },
  title: { flexShrink: 1, marginStart: spacings.tiny },
})
