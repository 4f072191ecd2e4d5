/*
 * Draws a pressable icon, bare or on a round background, at one of three sizes. Type and size
 * select the box; controlState turns the disabled and pressed flags into a key for the table of
 * looks, which gives the circle and the icon color. The box is smaller than the touch target, so
 * hit slop makes up the difference.
 */
import type { ComponentProps } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import type { IconKind } from '../icon/glyphs'
import { Icon } from '../icon/Icon'
import { colors, withOpacity } from '../tokens/colors'
import { type ControlState, controlState } from './controlState'
import { highlightColors } from './PlatformPressable'
import { Pressable } from './Pressable'

export const ICON_BUTTON_LARGE_SIZE = 40
export const ICON_BUTTON_REGULAR_SIZE = 36
export const ICON_BUTTON_SMALL_SIZE = 32

const TOUCH_TARGET = 48

/**
 * Only the icon-only type uses glyphBox and highlight; the types with a background use circle.
 */
const sizes = {
  large: { glyphBox: 32, highlight: 32, circle: ICON_BUTTON_LARGE_SIZE },
  regular: { glyphBox: 24, highlight: 36, circle: ICON_BUTTON_REGULAR_SIZE },
  small: { glyphBox: 16, highlight: 32, circle: ICON_BUTTON_SMALL_SIZE },
}

type Look = { circle?: ViewStyle; iconColor?: string }

const outline = { borderWidth: 1, borderColor: colors.lightGray, backgroundColor: colors.white }

/**
 * A look's iconColor beats the iconColor prop, so filledDark is white in each state and the prop
 * shows only where a look names none. The satisfies clause makes a missing state a compile error.
 */
const looks = {
  iconOnly: { normal: {}, highlighted: {}, disabled: { iconColor: colors.lightGray } },
  filledGray: {
    normal: { circle: { backgroundColor: colors.ultraLightGray } },
    highlighted: { circle: { backgroundColor: '#D0D1D4' } },
    disabled: { circle: { backgroundColor: colors.lightGray }, iconColor: colors.white },
  },
  outline: {
    normal: { circle: outline },
    highlighted: { circle: { ...outline, backgroundColor: '#E7E7E7' } },
    disabled: { circle: outline, iconColor: colors.lightGray },
  },
  filledDark: {
    normal: { circle: { backgroundColor: withOpacity(colors.black, 0.32) }, iconColor: colors.white },
    highlighted: { circle: { backgroundColor: withOpacity(colors.black, 0.48) }, iconColor: colors.white },
    disabled: { iconColor: colors.white },
  },
} satisfies Record<string, Record<ControlState, Look>>

/**
 * A style can be given only together with withBackground.
 */
export type IconButtonType = { size?: keyof typeof sizes } & (
  | { name: 'iconOnly' }
  | { name: 'withBackground'; style: 'filledGray' | 'outline' | 'filledDark' }
)

export type IconButtonProps = Omit<ComponentProps<typeof Pressable>, 'children'> & {
  type: IconButtonType
  iconKind: IconKind
  iconColor?: string
  contentContainerStyle?: StyleProp<ViewStyle>
}

export function IconButton({
  type,
  iconKind,
  iconColor,
  disabled = false,
  contentContainerStyle,
  ...props
}: IconButtonProps) {
  const size = sizes[type.size ?? 'regular']
  const isIconOnly = type.name === 'iconOnly'
  // Hit slop adds (48 - box) / 2 on each side: a regular icon-only box of 24 gets 12, a regular
  // circle of 36 gets 6. A contentContainerStyle that resizes the box doesn't change this.
  const box = isIconOnly ? size.glyphBox : size.circle

  return (
    <Pressable
      accessibilityRole={isIconOnly ? 'button' : 'imagebutton'}
      disabled={disabled}
      hitSlop={(TOUCH_TARGET - box) / 2}
      {...props}
    >
      {({ pressed }) => {
        const state = controlState(disabled, pressed)
        const look: Look = looks[isIconOnly ? 'iconOnly' : type.style][state]
        // The icon-only highlight can be larger than its box, 36 over 24 at the regular size;
        // being absolute, it spreads past the box without moving the icon.
        return (
          <View style={[styles.box, circle(box), look.circle, contentContainerStyle]}>
            {isIconOnly && state === 'highlighted' && <View style={[styles.highlight, circle(size.highlight)]} />}
            <Icon kind={iconKind} color={look.iconColor ?? iconColor} />
          </View>
        )
      }}
    </Pressable>
  )
}

const circle = (diameter: number) => ({ width: diameter, height: diameter, borderRadius: diameter / 2 })

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  highlight: { position: 'absolute', backgroundColor: highlightColors.mediumGray, pointerEvents: 'none' },
})
