/*
 * Draws a text button with an optional icon. An outer View takes the style and the remaining View
 * props, while test id, accessibility props and the press go to the Pressable inside. The kind
 * supplies the colors for each state, the size supplies typography, padding and hit slop. A hook
 * computes the button's height from the same size table, border width and font scale limit, so
 * both must go on sharing these.
 */
import type { ComponentProps } from 'react'
import { type GestureResponderEvent, StyleSheet, View } from 'react-native'
import type { IconKind } from '../icon/glyphs'
import { Icon } from '../icon/Icon'
import { maxFontSizeMultipliers, useIsAccessibilityFontScale, usePixelRatioFontScale } from '../text/fontScale'
import { Text } from '../text/Text'
import { colors } from '../tokens/colors'
import { type SpacingKey, spacings } from '../tokens/spacings'
import { typographies } from '../tokens/typographies'
import { controlState } from './controlState'
import { clipsRipple } from './PlatformPressable'
import { Pressable } from './Pressable'
import { type TextButtonKind, textButtonKinds } from './textButtonKinds'

const BORDER_WIDTH = 1
const MAX_FONT_SCALE = maxFontSizeMultipliers.standard

/**
 * At the small size the slop extends the touch area by 6 above and below, on top of a padding of
 * 7.
 */
const sizes = {
  regular: { typography: 'h5', paddingVertical: 12, hitSlop: undefined },
  small: { typography: 'h6', paddingVertical: 7, hitSlop: { top: 6, bottom: 6 } },
} as const

// Without its padding a small button stands so close to what follows that this covers the slop below.
const PULLED_OUT_SLOP = { top: 12, bottom: 6 }

const iconGaps = { regular: spacings.tiny, small: spacings.micro }

export type TextButtonSize = keyof typeof sizes

export type TextButtonProps = Omit<ComponentProps<typeof View>, 'children'> & {
  kind: TextButtonKind
  size?: TextButtonSize
  title?: string
  disabled?: boolean
  /**
   * Unset, this is 'xxSmall' with omitPadding and 'xSmall' without. The default reads omitPadding,
   * which therefore has to be destructured before it.
   */
  horizontalPadding?: SpacingKey
  /** Lines the label up with its surroundings; the touch area reaches beyond. */
  omitPadding?: boolean
  iconKind?: IconKind
  iconPosition?: 'start' | 'end'
  iconSpacing?: keyof typeof iconGaps
  maxFontSizeMultiplier?: number
  onPress?: (event: GestureResponderEvent) => void
}

export function TextButton({
  kind,
  size = 'regular',
  title,
  disabled = false,
  omitPadding = false,
  horizontalPadding = omitPadding ? 'xxSmall' : 'xSmall',
  iconKind,
  iconPosition = 'start',
  iconSpacing = 'regular',
  maxFontSizeMultiplier = MAX_FONT_SCALE,
  testID,
  accessibilityLabel,
  accessibilityHint,
  accessibilityRole = 'button',
  accessibilityState,
  style,
  onPress,
  ...props
}: TextButtonProps) {
  const looks = textButtonKinds[kind]
  const { typography, paddingVertical, hitSlop } = sizes[size]
  // With omitPadding the same values return as negative margins, so the padding still enlarges the
  // touch area but takes no room in the layout; the border's width remains.
  const paddingHorizontal = spacings[horizontalPadding]
  // An empty title counts as none here, so the icon gets no gap, but it still renders as a
  // zero-width character that keeps the height of a line.
  const isIconOnly = !title && iconKind !== undefined
  // Accessibility font scales get a second line before the label is cut.
  const lines = useIsAccessibilityFontScale() ? 2 : 1

  return (
    <View {...props} style={[styles.frame, style]}>
      <Pressable
        testID={testID}
        accessibilityRole={accessibilityRole}
        accessibilityLabel={accessibilityLabel}
        accessibilityHint={accessibilityHint}
        accessibilityState={accessibilityState}
        android_ripple={{ color: looks.android_rippleColor }}
        disabled={disabled}
        hitSlop={hitSlop && omitPadding ? PULLED_OUT_SLOP : hitSlop}
        style={({ pressed }) => [
          styles.button,
          looks[controlState(disabled, pressed)].container,
          { paddingVertical, paddingHorizontal },
          omitPadding && { marginVertical: -paddingVertical, marginHorizontal: -paddingHorizontal },
          isIconOnly ? styles.iconOnly : { gap: iconGaps[iconSpacing] },
          iconPosition === 'end' && styles.reversed,
        ]}
        onPress={onPress}
      >
        {({ pressed }) => {
          // The same call as for the container's style, so both follow one state.
          const { textColor } = looks[controlState(disabled, pressed)]
          return (
            <>
              {iconKind && <Icon kind={iconKind} color={colors[textColor]} />}
              {title !== undefined && (
                <Text
                  typography={typography}
                  color={textColor}
                  numberOfLines={lines}
                  maxFontSizeMultiplier={maxFontSizeMultiplier}
                  style={styles.title}
                >
                  {title || ZERO_WIDTH_SPACE}
                </Text>
              )}
            </>
          )
        }}
      </Pressable>
    </View>
  )
}

/**
 * Gives the height of a button with one line of label, its padding kept and the default
 * maxFontSizeMultiplier. At font scale 1 a regular button has 2 * (1 + 12) = 26 plus the line
 * height of h5, a small one 2 * (1 + 7) = 16 plus that of h6.
 */
export function useTextButtonHeight(size: TextButtonSize = 'regular') {
  const { typography, paddingVertical } = sizes[size]
  // Capped because the label stops growing at the same limit.
  const fontScale = Math.min(usePixelRatioFontScale(), MAX_FONT_SCALE)
  return 2 * (BORDER_WIDTH + paddingVertical) + fontScale * typographies[typography].lineHeight
}

// An empty text has no height in the browser.
const ZERO_WIDTH_SPACE = '\u200B'

const styles = StyleSheet.create({
  frame: { maxWidth: '100%' },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: BORDER_WIDTH,
    borderRadius: 4,
    ...clipsRipple,
  },
  reversed: { flexDirection: 'row-reverse' },
  iconOnly: { flexGrow: 1 },
  title: { flexShrink: 1, textAlign: 'center' },
})
