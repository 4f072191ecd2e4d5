import type { ReactNode } from 'react'
import { StyleSheet, type ViewProps } from 'react-native'
import { PlatformPressable, type PlatformPressableProps } from '../button/PlatformPressable'
import { colors } from '../tokens/colors'

/** Without `onPress` the mark stands bare: its row takes the press. */
export function MarkPressable(props: PlatformPressableProps & { children: ReactNode }) {
  if (!props.onPress) return props.children
  return <PlatformPressable accessible={false} accessibilityRole={undefined} tabIndex={-1} hitSlop={10} {...props} />
}

type Mark = {
  role: 'radio' | 'checkbox'
  label?: string
  checked: boolean | 'mixed'
  disabled: boolean
  onPress?: () => void
}

/** A bare mark without a label is only a picture: its row has the role and the state. */
export function spokenMark({ role, label, checked, disabled, onPress }: Mark): ViewProps {
  if (!onPress && !label) return { 'aria-hidden': true }
  const tabIndex = onPress && !disabled ? 0 : -1
  return { accessible: true, role, 'aria-label': label, 'aria-checked': checked, 'aria-disabled': disabled, tabIndex }
}

const outline = { borderWidth: 1, borderColor: colors.mediumGray }

export const markStyles = StyleSheet.create({
  mark: { width: 20, height: 20, margin: 2, alignItems: 'center', justifyContent: 'center' },
  empty: { ...outline, backgroundColor: colors.white },
  emptyDisabled: { ...outline, backgroundColor: colors.paperWhite },
})
