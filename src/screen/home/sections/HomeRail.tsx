import { FlatList, type FlatListProps } from 'react-native'
import { useGrids } from '@/design'
import { indexAsKey } from '@/util/lists'

type Props<Entry> = FlatListProps<Entry> & {
  /** How many columns of the grid one entry spans. */
  columns: number
}

/** A row that scrolls sideways from margin to margin, and at first draws only what shows. */
export function HomeRail<Entry>({ columns, contentContainerStyle, ...listProps }: Props<Entry>) {
  const grids = useGrids()
  return (
    <FlatList
      horizontal
      nestedScrollEnabled
      showsHorizontalScrollIndicator={false}
      keyExtractor={indexAsKey}
      initialNumToRender={Math.ceil(grids.numItemsPerRow(columns)) + 1}
      windowSize={3}
      contentContainerStyle={[{ paddingHorizontal: grids.margin - grids.gutter / 2 }, contentContainerStyle]}
      {...listProps}
    />
  )
}

/** The width and the margins of a rail's entry. A gap would upset the list's own measuring. */
export function useRailEntryStyle(columns: number) {
  const grids = useGrids()
  return { width: grids.width(columns), marginHorizontal: grids.gutter / 2 }
}
