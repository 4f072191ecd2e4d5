import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list'
import { memo, type ReactElement, type Ref, useCallback, useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { shallowEqual } from 'react-redux'
import { faceOf, type PagedList } from '@/core/store/pagedList'
import { Boundary } from '@/core/ui/Boundary'
import { NextPageFooter } from '@/core/ui/list/NextPageFooter'
import { ErrorScreenOverlay, RefreshControl, useFullBleedGrids } from '@/design'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { isEqual } from '@/util/values'
import { FullBleedGridItemListRow, type RenderTile } from '../tile/GridItemListRow'
import { type GridEntry, type GridRow, isTileRow, type TileRow, toGridRows } from './gridRows'
import { ItemGridPlaceholder } from './ItemGridPlaceholder'

export type ItemGridRef = FlashListRef<GridRow>

type ListProps = Omit<FlashListProps<GridRow>, 'data' | 'renderItem' | 'ListEmptyComponent' | 'refreshing'>
type OnPressItem = (itemId: string, index: number) => void

type Props = ListProps & {
  ref?: Ref<ItemGridRef>
  /** Item ids, with full-width blocks between them where wanted. Keep the same array while nothing changes. */
  entries: readonly GridEntry[]
  /** Of the first page. It chooses the face only while there are no entries. */
  status: PagedList<string>['status']
  nextPageStatus?: PagedList<string>['nextPageStatus']
  /** True only while a pull is being answered. */
  isRefreshing?: boolean
  empty?: ReactElement
  /** Keep the same function while nothing changes. */
  renderTile?: RenderTile
  /** `index` is the place among the entries. */
  onPressItem?: OnPressItem
  /** Loads the first page again, for a pull and for "Try again". */
  onRefresh?: () => void
  /** Near the end and for the footer's "Try again". Leave it out, or do nothing, when no page is left. */
  onLoadMore?: () => void
  onItemsSeen?: (itemIds: string[]) => void
}

const END_REACHED_SCREENS = 2
const KEEP_OFFSET = { disabled: true }

/** The edge-to-edge grid of item tiles, with every face of a paged list. */
export function ItemGrid({
  entries,
  status,
  nextPageStatus = 'idle',
  isRefreshing = false,
  empty,
  progressViewOffset,
  testID,
  renderTile,
  onPressItem,
  onRefresh,
  onLoadMore,
  onItemsSeen,
  ...listProps
}: Props) {
  const { t } = useTranslation()
  const itemsPerRow = useFullBleedGrids().numItemsPerRow()
  const rows = useMemo(() => toGridRows(entries, itemsPerRow), [entries, itemsPerRow])
  const handlers = useAutoUpdatedRef({ onPressItem, onItemsSeen })
  const pressItem = useCallback<OnPressItem>((...item) => handlers.current.onPressItem?.(...item), [handlers])

  const renderRow = useCallback(
    ({ item: row }: { item: GridRow }) => (
      <Boundary resetKey={row}>
        {isTileRow(row) ? (
          <Tiles row={row} testID={testID} renderTile={renderTile} onPressItem={pressItem} />
        ) : (
          row.element
        )}
      </Boundary>
    ),
    [testID, renderTile, pressItem],
  )

  const reportSeen = useCallback(
    ({ viewableItems }: { viewableItems: { item: GridRow }[] }) =>
      handlers.current.onItemsSeen?.(viewableItems.flatMap(({ item }) => (isTileRow(item) ? item.itemIds : []))),
    [handlers],
  )

  const face = faceOf({ rows, status, nextPageStatus })
  const refreshControl = onRefresh && (
    <RefreshControl refreshing={isRefreshing} progressViewOffset={progressViewOffset} onRefresh={onRefresh} />
  )
  const footer = nextPageStatus !== 'idle' && (
    <NextPageFooter hasFailed={nextPageStatus === 'failed'} onRetry={onLoadMore} />
  )

  if (face === 'failed') {
    return (
      <View style={styles.grid}>
        <ErrorScreenOverlay ctaButtonProps={onRefresh && { title: t('common:retry'), onPress: () => onRefresh() }} />
      </View>
    )
  }

  return (
    <FlashList
      data={rows}
      renderItem={renderRow}
      keyExtractor={keyOf}
      getItemType={typeOf}
      testID={testID}
      maintainVisibleContentPosition={KEEP_OFFSET}
      keyboardShouldPersistTaps="handled"
      refreshControl={refreshControl}
      ListEmptyComponent={face === 'loading' ? ItemGridPlaceholder : empty}
      ListFooterComponent={footer || undefined}
      onEndReachedThreshold={END_REACHED_SCREENS}
      onEndReached={face === 'rows' && nextPageStatus === 'idle' ? onLoadMore : undefined}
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

const styles = StyleSheet.create({
  grid: { flex: 1 },
})
