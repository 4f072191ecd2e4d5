/*
 * Draws a list of lists as stacked rows inside a single horizontal scroll view, so the longest row
 * sets how far all of them scroll.
 */
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { spacings, useHorizontalPadding } from '@/design'

/**
 * `position` starts at 0 again in every row. The results go straight into an array, so
 * `renderPill` has to put a key on what it returns.
 */
type Props<Pill> = { rows: readonly (readonly Pill[])[]; renderPill: (pill: Pill, position: number) => ReactNode }

/** Rows of different lengths that scroll sideways as one block. */
export function PillRows<Pill>({ rows, renderPill }: Props<Pill>) {
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false}>
      <View style={[styles.block, useHorizontalPadding()]}>
        {rows.map((pills, position) => (
          <View key={position} style={styles.row}>
            {pills.map(renderPill)}
          </View>
        ))}
      </View>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  block: { gap: spacings.xxSmall, paddingVertical: spacings.tiny },
  row: { flexDirection: 'row', gap: spacings.xxSmall },
})
