import { FlatList } from 'react-native'
import { makeFilterSellerRecommendationsWithAvailableSellers } from '@/core/cart/cartSelectors'
import { MoreFromSellerHeader } from '@/core/cart/MoreFromSellerHeader'
import { NUMBER_OF_DS_GRID_COLUMNS } from '@/core/item/tile/GridItemListRow'
import { ItemTile } from '@/core/item/tile/ItemTile'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { CarouselGutterSpacer, useGrids } from '@/design'
import { itemAsKey } from '@/util/lists'
import { SellerProfileHeader } from './SellerProfileHeader'

const SOURCE = { additionalSources: ['item_recommendation_cart'] }

export function SellerItemRecommendations() {
  const recommendations = useMemoizedAppSelector(makeFilterSellerRecommendationsWithAvailableSellers)
  const [first, second] = recommendations
  if (!first) return null
  return (
    <>
      <MoreFromSellerHeader sellerId={second ? undefined : String(first.sellerId)} />
      {recommendations.map(({ sellerId, itemIds }) => (
        <CartRecommendationWrapper key={sellerId} sellerId={String(sellerId)} itemIds={itemIds} />
      ))}
    </>
  )
}

function CartRecommendationWrapper({ sellerId, itemIds }: { sellerId: string; itemIds: string[] }) {
  const navigation = useAppNavigation()
  const grids = useGrids()
  const tileStyle = { width: grids.width(NUMBER_OF_DS_GRID_COLUMNS) }
  return (
    <>
      <SellerProfileHeader sellerId={sellerId} onlyShowSellerName />
      <FlatList
        horizontal
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        data={itemIds}
        keyExtractor={itemAsKey}
        initialNumToRender={4}
        contentContainerStyle={{ paddingHorizontal: grids.margin }}
        ItemSeparatorComponent={CarouselGutterSpacer}
        renderItem={({ item: itemId }) => (
          <ItemTile
            itemId={itemId}
            style={tileStyle}
            onPress={() => navigation.push('ItemDetail', { itemId, source: SOURCE })}
          />
        )}
      />
    </>
  )
}
