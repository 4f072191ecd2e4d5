/*
 * Draws a short list in full, without recycling rows, and puts a separator between neighbours. The
 * separator and the items are memoised in turn, so a parent's redraw costs little as long as the
 * data and the functions passed in keep their identity.
 */
import { type ComponentProps, Fragment, type ReactNode, useMemo } from 'react'
import { StyleSheet, View } from 'react-native'
import { Spacer } from '../layout/Spacer'

type Props<Item> = Pick<ComponentProps<typeof View>, 'style' | 'ref'> & {
  data: readonly Item[]
  /** A gap in points, or a function that draws the separator. */
  spacing?: number | (() => ReactNode)
  horizontal?: boolean
  renderItem: (info: { item: Item; index: number }) => ReactNode
  keyExtractor: (item: Item, index: number) => string | number
}

export function Stack<Item>({ data, spacing, horizontal = false, style, ref, renderItem, keyExtractor }: Props<Item>) {
  // One element serves every gap. An inline `spacing` function is new on each render, and renews
  // the separator and all the items with it.
  const separator = useMemo(
    () => (typeof spacing === 'number' ? <Spacer spacing={spacing} horizontal={horizontal} /> : spacing?.()),
    [spacing, horizontal],
  )
  // Three items get two separators, one item gets none, and empty data leaves an empty view.
  const items = useMemo(
    () =>
      data.map((item, index) => (
        <Fragment key={keyExtractor(item, index)}>
          {renderItem({ item, index })}
          {index < data.length - 1 && separator}
        </Fragment>
      )),
    [data, keyExtractor, renderItem, separator],
  )
  return (
    <View ref={ref} style={[horizontal && styles.row, style]}>
      {items}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
})
