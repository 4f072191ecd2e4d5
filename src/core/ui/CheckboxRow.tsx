/*
 * Draws a pressable row with a checkbox before its content; it holds no state, so a press changes
 * nothing until the caller passes a new `isChecked`.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Checkbox, PlatformPressable, type PlatformPressableProps, spacings } from '@/design'

type Props = Omit<PlatformPressableProps, 'children' | 'style'> & { isChecked: boolean; children: ReactNode }

/** For a form's column: it has no margins of its own. */
export function CheckboxRow({ isChecked, children, ...props }: Props) {
  // The caller's props are spread last and can replace the role. `style` can't be passed, since
  // the row sets its own.
  return (
    <PlatformPressable accessibilityRole="checkbox" aria-checked={isChecked} style={styles.row} {...props}>
      <Checkbox checked={isChecked} />
      <View style={styles.body}>{children}</View>
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall, paddingVertical: spacings.xSmall },
  body: { flex: 1 },
})
