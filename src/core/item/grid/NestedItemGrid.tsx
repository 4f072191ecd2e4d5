import { useCallback } from 'react'
import { FlatList, Platform } from 'react-native'
import type { PagedList } from '@/core/store/pagedList'
import { NextPageFooter } from '@/core/ui/list/NextPageFooter'
import { indexAsKey } from '@/util/lists'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { GridItemListRow, useTransformItemIdsForGridItemListRow } from '../tile/GridItemListRow'
import { renderNestedListFrame } from './nestedListFrame'

type Props = {
  list: PagedList<string>
  onPressItem: (itemId: string) => void
  /** Without a key: the first page. */
  onLoadPage: (key?: string) => void
}

const END_REACHED_SCREENS = 4

/**
 * An endless grid as the last row of another `FlatList` or `SectionList`, whose scroll position it shares.
 * In any other scroll view it would always be at its end and fetch every page at once.
 */
export function NestedItemGrid({ list, onPressItem, onLoadPage }: Props) {
  const { rows: itemIds, status, nextPageStatus, nextKey } = list
  const rows = useTransformItemIdsForGridItemListRow(itemIds)
  const latestOnPress = useAutoUpdatedRef(onPressItem)
  const pressItem = useCallback((itemId: string) => latestOnPress.current(itemId), [latestOnPress])
  const loadMore = () => onLoadPage(nextKey)

  if (rows.length === 0) return status === 'failed' && <NextPageFooter hasFailed onRetry={() => onLoadPage()} />

  return (
    <FlatList
      data={rows}
      keyExtractor={indexAsKey}
      renderItem={({ item }) => <GridItemListRow itemIds={item} testID="endless" onPressItem={pressItem} />}
      renderScrollComponent={renderNestedListFrame}
      initialNumToRender={4}
      windowSize={2 * END_REACHED_SCREENS + 1}
      removeClippedSubviews={Platform.OS === 'android'}
      ListFooterComponent={nextPageStatus === 'failed' ? <NextPageFooter hasFailed onRetry={loadMore} /> : undefined}
      onEndReachedThreshold={END_REACHED_SCREENS}
      onEndReached={nextKey !== undefined && nextPageStatus === 'idle' ? loadMore : undefined}
    />
  )
}
