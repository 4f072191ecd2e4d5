import { useMemo } from 'react'
import { StyleSheet, View } from 'react-native'
import { NUMBER_OF_DS_GRID_COLUMNS } from '@/core/item/tile/GridItemListRow'
import { BrandCriteria } from '@/core/master/brand/BrandCriteria'
import { makeSelectItemBrandWithId } from '@/core/master/masterSelectors'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { Carousel } from '@/core/ui/Carousel'
import { spacings, useGrids } from '@/design'
import { api } from '@/schema/api'
import { splitArray } from '@/util/lists'
import { useOpenHomeSearch } from '../hooks/useOpenHomeSearch'
import { HomeContentWrapper } from './HomeContentWrapper'

type Props = { content: api.HomeBrandListContent; kind: api.HomeComponent.Kind }

export function HomeBrandList({ content, kind }: Props) {
  const { gutter } = useGrids()
  const openSearch = useOpenHomeSearch()
  const columns = useMemo(() => splitArray(content.brands, 2), [content.brands])

  function searchBrand(brandId: number) {
    const { SOLD_OUT, TRADING } = api.Item.Status
    const status = kind === api.HomeComponent.Kind.HIGH_DEMAND_BRAND_LIST ? [SOLD_OUT, TRADING] : []
    openSearch(new api.SearchCriteria({ brandId: [brandId], status }))
  }

  return (
    <HomeContentWrapper title={content.title}>
      <Carousel
        columns={NUMBER_OF_DS_GRID_COLUMNS}
        data={columns}
        contentContainerStyle={styles.row}
        renderItem={({ item: brands }) => (
          <View style={{ gap: gutter }}>
            {brands.map((brand) => (
              <BrandTile key={brand.brandId} brand={brand} onPress={searchBrand} />
            ))}
          </View>
        )}
      />
    </HomeContentWrapper>
  )
}

function BrandTile({ brand, onPress }: { brand: api.HomeBrand; onPress: (brandId: number) => void }) {
  const { brandId: id, imageUrl: uri } = brand
  const width = useGrids().width(NUMBER_OF_DS_GRID_COLUMNS)
  const name = useMemoizedAppSelector(makeSelectItemBrandWithId, (state, select) => select(state, { id })?.name)
  return <BrandCriteria imageSource={{ uri }} name={name} style={{ width }} onPress={() => onPress(id)} />
}

const styles = StyleSheet.create({
  row: { paddingVertical: spacings.tiny },
})
