import { api } from '../../src/schema/api.ts'
import { queryItems } from '../items/itemQuery.ts'
import type { ItemRow } from '../items/items.ts'
import type { Page, Section } from './composePage.ts'
import { coverOf, largestGroups, offeredItems, SOLD } from './taste.ts'

const BRANDS = 18

function toBrandList({ url }: Page, title: string, items: ItemRow[]) {
  const branded = items.filter(({ brandId }) => brandId !== 0)
  const brands = largestGroups(branded, ({ brandId }) => brandId, BRANDS).map(
    ([brandId, ofBrand]) => new api.HomeBrand({ brandId, imageUrl: url(coverOf(ofBrand)) }),
  )
  return new api.HomeBrandListContent({ title, brands })
}

export const popularBrands: Section = (page) => {
  const items = offeredItems(page, { sort: api.SearchCriteria.Sort.LIKES })
  page.set('brands', 'BRAND_LIST', 'brandListContent', toBrandList(page, 'Popular brands', items))
}

export const brandsInDemand: Section = (page) => {
  const content = toBrandList(page, 'Brands that sell fast', queryItems(page.db, { status: SOLD }))
  page.set('brands-in-demand', 'HIGH_DEMAND_BRAND_LIST', 'brandListContent', content)
}
