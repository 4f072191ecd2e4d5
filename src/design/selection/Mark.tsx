/*
 * Draws the small square or circle that holds a sign, and wraps it in a pressable only when there
 * is an onPress. The pressable then carries the role, the checked state, the label and the test
 * id. Without it the bare view keeps the test id and stays hidden from screen readers.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { PlatformPressable } from '../button/PlatformPressable'
import { colors } from '../tokens/colors'

export type MarkProps = {
  disabled?: boolean
  accessibilityLabel?: string
  style?: StyleProp<ViewStyle>
  testID?: string
  /** Without it the mark is only a picture: its row takes the press, and has the role and the state. */
  onPress?: () => void
}

type Props = MarkProps & {
  role: 'radio' | 'checkbox'
  checked: boolean | 'mixed'
  /** Of the square or circle itself, when something is chosen. */
  chosenStyle: StyleProp<ViewStyle>
  children: ReactNode
}

export function Mark({ role, checked, disabled = false, chosenStyle, style, onPress, children, ...props }: Props) {
  // Here disabled changes only the empty look; a chosen mark must bring its disabled look in
  // chosenStyle.
  const emptyStyle = disabled ? styles.emptyDisabled : styles.empty
  // The caller's style comes last and so overrides the chosen or empty look. The test id goes here
  // only when no pressable will carry it, so that it never sits on two views.
  const mark = (
    <View
      aria-hidden
      testID={onPress ? undefined : props.testID}
      style={[styles.mark, role === 'radio' && styles.round, checked ? chosenStyle : emptyStyle, style]}
    >
      {checked && children}
    </View>
  )
  if (!onPress) return mark
  return (
    <PlatformPressable
      accessibilityRole={role}
      aria-checked={checked}
      disabled={disabled}
      hitSlop={10}
      onPress={onPress}
      {...props}
    >
      {mark}
    </PlatformPressable>
  )
}

const outline = { borderWidth: 1, borderColor: colors.mediumGray }

const styles = StyleSheet.create({
  mark: { width: 20, height: 20, margin: 2, borderRadius: 2, alignItems: 'center', justifyContent: 'center' },
  round: { borderRadius: 10 },
  empty: { ...outline, backgroundColor: colors.white },
  emptyDisabled: { ...outline, backgroundColor: colors.paperWhite },
})
