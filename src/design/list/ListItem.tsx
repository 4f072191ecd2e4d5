/*
 * Lays out a list row with optional content at both ends and a body that takes the remaining
 * width. The side padding comes from the grid, so rows line up with everything else that uses its
 * margin.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { useGrids } from '../layout/useGrids'
import { spacings } from '../tokens/spacings'

type Props = ViewProps & { startContent?: ReactNode; bodyContent?: ReactNode; endContent?: ReactNode }

export function ListItem({ startContent, bodyContent, endContent, style, ...props }: Props) {
  const { margin } = useGrids()
  return (
    <View {...props} style={[styles.row, { paddingHorizontal: margin }, style]}>
      {startContent ? <View style={styles.start}>{startContent}</View> : null}
      <View style={styles.body}>{bodyContent}</View>
      {endContent ? <View style={styles.end}>{endContent}</View> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: spacings.small },
  start: { paddingEnd: spacings.xxSmall },
  body: { flex: 1 },
  end: { paddingStart: spacings.xxSmall },
})
