/*
 * A row that pushes its children to both ends and wraps them when they don't fit; the caller's
 * style comes last and wins.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacings } from '@/design'

export function PriceBreakdownRow({ style, ...props }: ComponentProps<typeof View>) {
  return <View {...props} style={[styles.row, style]} />
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacings.tiny,
  },
})
