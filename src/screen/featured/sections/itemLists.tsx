import { useEffect, useEffectEvent } from 'react'
import { NestedItemGrid } from '@/core/item/grid/NestedItemGrid'
import { NUMBER_OF_DS_GRID_COLUMNS } from '@/core/item/tile/GridItemListRow'
import { ItemTile } from '@/core/item/tile/ItemTile'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { isLoading } from '@/core/store/loadable'
import { Carousel } from '@/core/ui/Carousel'
import { useGrids } from '@/design'
import type { api } from '@/schema/api'
import { fetchSearchAllList } from '../featuredPageOperations'

type Props<Content> = {
  content: Content
  source: { additionalSources: string[]; numberOfPreviousScreensToTrack: number }
  trackItemTap: (itemId: string) => void
}

export function FeaturedHorizontalItemList({ content, source, trackItemTap }: Props<api.HomeItemListContent>) {
  const navigation = useAppNavigation()
  const width = useGrids().width(NUMBER_OF_DS_GRID_COLUMNS)

  function openItem(itemId: string) {
    navigation.push('ItemDetail', { itemId, source: { ...source, itemIds: content.itemIds } })
    trackItemTap(itemId)
  }

  return (
    <Carousel
      columns={NUMBER_OF_DS_GRID_COLUMNS}
      data={content.itemIds}
      renderItem={({ item }) => <ItemTile itemId={item} style={{ width }} onPress={() => openItem(item)} />}
    />
  )
}

export function FeaturedSearchAllList(props: Props<api.HomeTitleContent> & { featuredPageId: string }) {
  const { content, featuredPageId, source, trackItemTap } = props
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const entry = useAppSelector((state) => state.featuredPage.featured[featuredPageId])
  const needsFirstPage = entry?.searchResult.status === 'idle' && !isLoading(entry)

  function loadPage(nextKey?: string) {
    const initRequestTime = entry?.searchResult.initRequestTime
    dispatch(fetchSearchAllList({ featuredPageId, criteria: content.criteria, nextKey, initRequestTime }))
  }

  const loadFirstPage = useEffectEvent(() => loadPage())
  useEffect(() => {
    if (needsFirstPage) loadFirstPage()
  }, [needsFirstPage])

  function openItem(itemId: string) {
    navigation.push('ItemDetail', { itemId, source })
    trackItemTap(itemId)
  }

  return entry && <NestedItemGrid list={entry.searchResult} onPressItem={openItem} onLoadPage={loadPage} />
}
