import { api } from '@/schema/api'
import { splitArray } from '@/util/lists'
import { isAggregatedComponent } from '../homePage'
import { HomeGridItemListRow } from './HomeGridItemListRow'
import { HomeHorizontalItemList } from './HomeHorizontalItemList'
import { ItemListSectionTitles } from './ItemListSectionTitles'

const { Style, Type } = api.HomeItemListContent

export function itemListRows(
  list: api.HomeItemListContent,
  { tab, itemsPerRow }: { tab: api.HomeTab; itemsPerRow: number },
) {
  if (list.style !== Style.GRID) return railRows(list)
  const rows = splitArray(list.itemIds, itemsPerRow).map((itemIds, row) => (
    <HomeGridItemListRow key={row} itemIds={itemIds} additionalItemIds={list.itemIds} tab={tab} />
  ))
  return [...headerRows(list), ...rows]
}

export const favoritesRows = (lists: api.HomeItemListContent[]) => lists.filter(isAggregatedComponent).flatMap(railRows)

function railRows(list: api.HomeItemListContent) {
  return list.itemIds.length > 0 ? [...headerRows(list), <HomeHorizontalItemList key="rail" content={list} />] : []
}

// A list without a title carries on the one above it.
function headerRows(list: api.HomeItemListContent) {
  const hasHeader = list.title !== '' && list.itemIds.length > 0 && list.type !== Type.RECENT_SEARCH
  return hasHeader ? [<ItemListSectionTitles key="header" content={list} />] : []
}
