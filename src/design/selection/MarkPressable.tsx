import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import { PlatformPressable, type PlatformPressableProps } from '../button/PlatformPressable'
import { colors } from '../tokens/colors'

/** Without `onPress` the mark stands bare: its row takes the press. */
export function MarkPressable(props: PlatformPressableProps & { children: ReactNode }) {
  if (!props.onPress) return props.children
  return <PlatformPressable accessible={false} accessibilityRole={undefined} tabIndex={-1} hitSlop={10} {...props} />
}

const outline = { borderWidth: 1, borderColor: colors.mediumGray }

export const markStyles = StyleSheet.create({
  mark: { width: 20, height: 20, margin: 2, alignItems: 'center', justifyContent: 'center' },
  empty: { ...outline, backgroundColor: colors.white },
  emptyDisabled: { ...outline, backgroundColor: colors.paperWhite },
})
