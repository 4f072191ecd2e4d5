import { memo, useCallback, useMemo } from 'react'
import { shallowEqual } from 'react-redux'
import { type PagedListRef, PagedListView, type PagedListViewProps, type ShownList } from '@/core/ui/list/PagedListView'
import { useFullBleedGrids } from '@/design'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { isEqual } from '@/util/values'
import { FullBleedGridItemListRow, type RenderTile } from '../tile/GridItemListRow'
import { type GridEntry, type GridRow, isTileRow, type TileRow, toGridRows } from './gridRows'
import { ItemGridPlaceholder } from './ItemGridPlaceholder'

export type ItemGridRef = PagedListRef<GridRow>

const END_REACHED_SCREENS = 2

type OnPressItem = (itemId: string, index: number) => void

type Props = Omit<PagedListViewProps<GridRow>, 'list' | 'keyOf' | 'renderRow'> & {
  /** Its rows are item ids, with full-width blocks between them where wanted. */
  list: ShownList<GridEntry>
  /** Keep the same function while nothing changes. */
  renderTile?: RenderTile
  /** `index` is the place among the list's rows. */
  onPressItem?: OnPressItem
  onItemsSeen?: (itemIds: string[]) => void
}

/** The edge-to-edge grid of item tiles, with every face of a paged list. */
export function ItemGrid({ list, testID, renderTile, onPressItem, onItemsSeen, ...listProps }: Props) {
  const itemsPerRow = useFullBleedGrids().numItemsPerRow()
  const rows = useMemo(() => toGridRows(list.rows, itemsPerRow), [list.rows, itemsPerRow])
  const handlers = useAutoUpdatedRef({ onPressItem, onItemsSeen })
  const pressItem = useCallback<OnPressItem>((...item) => handlers.current.onPressItem?.(...item), [handlers])

  const renderRow = useCallback(
    (row: GridRow) =>
      isTileRow(row) ? (
        <Tiles row={row} testID={testID} renderTile={renderTile} onPressItem={pressItem} />
      ) : (
        row.element
      ),
    [testID, renderTile, pressItem],
  )

  const reportSeen = useCallback(
    ({ viewableItems }: { viewableItems: { item: GridRow }[] }) =>
      handlers.current.onItemsSeen?.(viewableItems.flatMap(({ item }) => (isTileRow(item) ? item.itemIds : []))),
    [handlers],
  )

  return (
    <PagedListView
      list={{ ...list, rows }}
      keyOf={keyOf}
      renderRow={renderRow}
      getItemType={typeOf}
      testID={testID}
      placeholder={<ItemGridPlaceholder />}
      onEndReachedThreshold={END_REACHED_SCREENS}
      onViewableItemsChanged={onItemsSeen && reportSeen}
      {...listProps}
    />
  )
}

type TilesProps = { row: TileRow; testID?: string; renderTile?: RenderTile; onPressItem: OnPressItem }

const Tiles = memo(function Tiles({ row: { itemIds, firstIndex }, onPressItem, ...rowProps }: TilesProps) {
  const pressItem = (itemId: string) => onPressItem(itemId, firstIndex + itemIds.indexOf(itemId))
  return <FullBleedGridItemListRow itemIds={itemIds} onPressItem={pressItem} {...rowProps} />
}, showsSameTiles)

/** New entries make every row anew, also those that a further page or a block leaves as they were. */
function showsSameTiles({ row, ...props }: TilesProps, { row: nextRow, ...nextProps }: TilesProps) {
  return isEqual(row, nextRow) && shallowEqual(props, nextProps)
}

const keyOf = (row: GridRow) => row.key

// A block is never reused for another one, so it may keep state.
const typeOf = (row: GridRow) => (isTileRow(row) ? 'tiles' : row.key)
