/*
 * Places exactly two children in a row of equal halves, or stacks them when the system's text size
 * calls for it.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacings, useIsAccessibilityFontScale } from '@/design'

/** Two short fields side by side; with large text, one below the other. */
export function FieldPair({ children: [first, second] }: { children: [ReactNode, ReactNode] }) {
  const isStacked = useIsAccessibilityFontScale()
  // Both layouts keep the same tree and differ only in styles, so the fields aren't remounted when
  // the text size changes.
  return (
    <View style={isStacked ? styles.column : styles.row}>
      <View style={!isStacked && styles.half}>{first}</View>
      <View style={!isStacked && styles.half}>{second}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacings.xSmall },
  column: { gap: spacings.standard },
  half: { flex: 1 },
})
