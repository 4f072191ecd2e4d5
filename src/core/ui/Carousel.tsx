import { FlatList, type FlatListProps } from 'react-native'
import { CarouselGutterSpacer, useGrids, useHorizontalPadding } from '@/design'
import { indexAsKey } from '@/util/lists'

type Props<Entry> = FlatListProps<Entry> & {
  /** How many columns of the grid one entry spans. With it, only what shows is drawn at first. */
  columns?: number
}

/** A row that scrolls sideways, on the grid's margin and with its gutter between the entries. */
export function Carousel<Entry>({ columns, contentContainerStyle, ...props }: Props<Entry>) {
  const { numItemsPerRow } = useGrids()
  return (
    <FlatList
      horizontal
      nestedScrollEnabled
      showsHorizontalScrollIndicator={false}
      keyExtractor={indexAsKey}
      ItemSeparatorComponent={CarouselGutterSpacer}
      contentContainerStyle={[useHorizontalPadding(), contentContainerStyle]}
      {...(columns && { initialNumToRender: Math.ceil(numItemsPerRow(columns)) + 1, windowSize: 3 })}
      {...props}
    />
  )
}
