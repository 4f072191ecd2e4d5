import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list'
import { type ReactElement, type ReactNode, type Ref, useCallback } from 'react'
import { faceOf, type PagedList } from '@/core/store/pagedList'
import { RefreshControl } from '@/design'
import { Boundary } from '../Boundary'
import { ListCell } from './ListCell'
import { ListPlaceholder } from './ListPlaceholder'
import { LoadFailure } from './LoadFailure'
import { NextPageFooter } from './NextPageFooter'

export type PagedListRef<Row> = FlashListRef<Row>

/** What `usePagedList` gives. To filter or group the rows: `{ ...list, rows }`. */
export type ShownList<Row> = {
  /** Keep the same array while nothing changes. */
  rows: readonly Row[]
  /** Of the first page. It chooses the face only while there are no rows. */
  status: PagedList<Row>['status']
  failure?: PagedList<Row>['failure']
  nextPageStatus?: PagedList<Row>['nextPageStatus']
  isRefreshing?: boolean
  refresh?: () => void
  loadMore?: () => void
}

type OwnListProps = 'data' | 'renderItem' | 'keyExtractor' | 'ListEmptyComponent' | 'refreshing' | 'onRefresh'

export type PagedListViewProps<Row> = Omit<FlashListProps<Row>, OwnListProps> & {
  ref?: Ref<PagedListRef<Row>>
  list: ShownList<Row>
  keyOf: (row: Row, index: number) => string
  /** Rows are recycled: one that keeps state needs a `key`. */
  renderRow: (row: Row, index: number) => ReactNode
  empty?: ReactElement
  placeholder?: ReactElement
  canPull?: boolean
}

// Else the list would hold on to its first row, and a new one would arrive out of sight above it.
const KEEP_OFFSET = { disabled: true }

/** A list with its four faces, the pull, and the next page with its own retry. */
export function PagedListView<Row>({
  list,
  keyOf,
  renderRow,
  empty,
  placeholder = <ListPlaceholder />,
  canPull = true,
  progressViewOffset,
  ListFooterComponent,
  ...listProps
}: PagedListViewProps<Row>) {
  const { rows, nextPageStatus = 'idle', isRefreshing = false, refresh, loadMore } = list
  const renderItem = useCallback(
    ({ item, index }: { item: Row; index: number }) => <Boundary resetKey={item}>{renderRow(item, index)}</Boundary>,
    [renderRow],
  )

  const face = faceOf(list)
  if (face === 'failed') return <LoadFailure failure={list.failure} onRetry={refresh} />

  const refreshControl = refresh && (
    <RefreshControl refreshing={isRefreshing} progressViewOffset={progressViewOffset} onRefresh={() => refresh()} />
  )
  const nextPageFooter = <NextPageFooter hasFailed={nextPageStatus === 'failed'} onRetry={loadMore} />

  return (
    <FlashList
      CellRendererComponent={ListCell}
      data={rows}
      renderItem={renderItem}
      keyExtractor={keyOf}
      maintainVisibleContentPosition={KEEP_OFFSET}
      keyboardShouldPersistTaps="handled"
      refreshControl={canPull ? refreshControl : undefined}
      ListEmptyComponent={face === 'loading' ? placeholder : empty}
      ListFooterComponent={nextPageStatus === 'idle' ? ListFooterComponent : nextPageFooter}
      onEndReachedThreshold={0.7}
      onEndReached={face === 'rows' && nextPageStatus === 'idle' ? loadMore : undefined}
      {...listProps}
    />
  )
}
