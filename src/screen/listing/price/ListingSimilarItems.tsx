import { memo, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList, View } from 'react-native'
import { getSearchResult } from '@/core/api/endpoints/search'
import { doNothing } from '@/core/api/errorHandlers'
import { ItemTile } from '@/core/item/tile/ItemTile'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { CarouselGutterSpacer, SectionTitle, spacings, useGrids } from '@/design'
import { api } from '@/schema/api'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { useListingForm } from '../hooks/useListingForm'

const SEARCH_DELAY_MS = 1000
const TILE_COLUMNS = 4
const MAX_ITEMS = 20

function criteriaFor({ name, brandId, categoryId, conditionId }: api.SellItem, price: number) {
  if (!name && !brandId && !categoryId && !conditionId) return undefined
  const only = (id: number) => (id ? [id] : [])
  return new api.SearchCriteria({
    ...(name && { keyword: name }),
    ...(price > 0 && { minPrice: Math.round(price * 0.85), maxPrice: Math.round(price * 1.15) }),
    brandId: only(brandId),
    categoryId: only(categoryId),
    conditionId: only(conditionId),
    sort: api.SearchCriteria.Sort.RECENTLY_SOLD,
    status: [api.Item.Status.SOLD_OUT],
  })
}

export function ListingSimilarItems({ price }: { price: number }) {
  const item = useAutoUpdatedRef(useListingForm((form) => form.sellItem))
  const [itemIds, setItemIds] = useState<string[]>([])

  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      const timer = setTimeout(async () => {
        const criteria = criteriaFor(item.current, price)
        if (!criteria) return
        const request = new api.SearchRequest({ criteria, limit: MAX_ITEMS })
        const outcome = await dispatchWAC(getSearchResult({ request }), doNothing)
        if (getSearchResult.fulfilled.match(outcome)) setItemIds(outcome.payload.itemIds)
      }, SEARCH_DELAY_MS)
      return () => clearTimeout(timer)
    },
    [item, price],
  )

  return itemIds.length > 0 ? <Carousel itemIds={itemIds} /> : null
}

// Not drawn again with every step of the slider.
const Carousel = memo(function Carousel({ itemIds }: { itemIds: string[] }) {
  const { t } = useTranslation()
  const grids = useGrids()
  return (
    <View>
      <SectionTitle title={t('listing:items-like-yours')} />
      <FlatList
        horizontal
        data={itemIds}
        keyExtractor={(itemId) => itemId}
        renderItem={({ item }) => <ItemTile itemId={item} style={{ width: grids.width(TILE_COLUMNS) }} />}
        ItemSeparatorComponent={CarouselGutterSpacer}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={{ paddingHorizontal: grids.margin, paddingTop: spacings.tiny }}
      />
    </View>
  )
})
