/*
 * Draws a pressable chip whose colors follow from its kind and from whether it is selected,
 * disabled or pressed. One function per chip kind turns that state into a color key for the
 * contents and a frame of border and background. The frame is worked out again on press, the
 * contents' color once per render. The height hook repeats the vertical sums of the styles, so the
 * two have to change together.
 */
import { type AccessibilityRole, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { highlightColors } from '../button/PlatformPressable'
import { Pressable } from '../button/Pressable'
import type { IconKind } from '../icon/glyphs'
import { Icon } from '../icon/Icon'
import { usePixelRatioFontScale } from '../text/fontScale'
import { Text } from '../text/Text'
import { type ColorKey, colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'
import { typographies } from '../tokens/typographies'

/**
 * An icon given with 'labelOnly' or a label given with 'iconOnly' is not drawn, so an icon-only
 * chip needs accessibilityLabel to be read by name.
 */
export type ActionChipDesign =
  | { kind: 'labelOnly'; label: string; icon?: IconKind }
  | { kind: 'iconOnly'; label?: string; icon: IconKind }
  | { kind: 'labelIcon' | 'iconLabel'; label: string; icon: IconKind }

export type ActionChipProps = {
  chipKind: 'choice' | 'button'
  design: ActionChipDesign
  selected?: boolean
  disabled?: boolean
  style?: StyleProp<ViewStyle>
  testID?: string
  accessibilityLabel?: string
  accessibilityRole?: AccessibilityRole
  onPress?: () => void
}

export function ActionChip({
  chipKind,
  design,
  selected = false,
  disabled = false,
  style,
  onPress,
  ...props
}: ActionChipProps) {
  // In both kinds a press changes the frame but not the color, which is why label and icon can use
  // the unpressed look.
  const lookOf = (pressed: boolean) => looks[chipKind]({ selected, disabled, pressed })
  const { color } = lookOf(false)
  // The icon is rendered before the label, so 'labelIcon' reverses the row to put it behind. The
  // caller's style comes last and wins over the state's frame.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ disabled, selected }}
      hitSlop={HIT_SLOP}
      {...props}
      disabled={disabled}
      style={({ pressed }) => [
        styles.chip,
        design.kind === 'labelIcon' && styles.reversed,
        lookOf(pressed).frame,
        style,
      ]}
      onPress={() => onPress?.()}
    >
      {design.kind !== 'labelOnly' && <Icon kind={design.icon} color={colors[color]} style={styles.icon} />}
      {design.kind !== 'iconOnly' && <ChipLabel label={design.label} color={color} selected={selected} />}
    </Pressable>
  )
}

/**
 * The border of 1 and the label's padding of tiny - 1, above and below, add up to 2 * tiny. The
 * invisible copy is set in h6, so the sum holds while h6 and p3 share a line height.
 */
export const useActionChipHeight = () => 2 * spacings.tiny + usePixelRatioFontScale() * typographies.p3.lineHeight

/** An invisible semibold copy holds the room, so that selecting doesn't resize the chip. */
function ChipLabel({ label, color, selected }: { label: string; color: ColorKey; selected: boolean }) {
  return (
    <View style={styles.label}>
      <Text aria-hidden typography="h6" numberOfLines={1} style={styles.room}>
        {label}
      </Text>
      <Text typography={selected ? 'h6' : 'p3'} color={color} numberOfLines={1} style={styles.shownLabel}>
        {label}
      </Text>
    </View>
  )
}

const HIT_SLOP = { top: 6, bottom: 6 }

type ChipState = { selected: boolean; disabled: boolean; pressed: boolean }

const look = (color: ColorKey, borderColor: string, backgroundColor = borderColor) => ({
  color,
  frame: { borderColor, backgroundColor },
})

const looks = {
  button({ selected, disabled, pressed }: ChipState) {
    if (disabled) return look('white', colors.lightGray)
    return look('darkGray', selected || pressed ? colors.lightGray : colors.ultraLightGray)
  },
  // Order matters: disabled hides a selection, and the selection settles the color before the
  // press picks a background.
  choice({ selected, disabled, pressed }: ChipState) {
    if (disabled) return look('lightGray', colors.lightGray, colors.white)
    if (selected) return look('primary', colors.primary, pressed ? '#D4D8FC' : colors.primaryHighlight)
    return look('darkGray', colors.lightGray, pressed ? highlightColors.mediumGray : colors.white)
  },
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacings.tiny,
    minWidth: 60,
    maxWidth: '100%',
    paddingHorizontal: spacings.xSmall,
    borderWidth: 1,
    borderRadius: 18,
  },
  reversed: { flexDirection: 'row-reverse' },
  icon: { marginVertical: 5 },
  label: { flexShrink: 1, justifyContent: 'center' },
  // Some words are wider in regular than in semibold, by less than a point.
  room: { opacity: 0, paddingVertical: spacings.tiny - 1, paddingEnd: 1 },
  shownLabel: { position: 'absolute', start: 0, end: 0 },
})
