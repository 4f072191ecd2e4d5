import { api, type Fields } from '../../src/schema/api.ts'
import { type ItemRow, selectItems } from '../items/items.ts'
import { BRANDS, nameOf } from '../master/attributes.ts'
import { categoryPath, childCategories } from '../master/categories.ts'
import { section, type Visit } from './composePage.ts'

const { Kind } = api.ItemDetailComponent
const { ON_SALE } = api.Item.Status
const MAX_SIMILAR_ITEMS = 24
const MAX_SEARCHES = 8

const isBelow = (categoryId: number) => (item: ItemRow) =>
  categoryPath(item.categoryId).some(({ id }) => id === categoryId)

/** Others' items on sale in the department: the nearest kind first, then the same brand, then the nearest price. */
export function findSimilar({ db, userId, item }: Pick<Visit, 'db' | 'userId' | 'item'>) {
  const path = categoryPath(item.categoryId)
  const priceGap = (other: ItemRow) => Math.abs(other.price - item.price)
  return selectItems(db, 'WHERE status = ? AND id != ? AND sellerId IS NOT ? ORDER BY id', ON_SALE, item.id, userId)
    .map((other) => ({
      other,
      sharedLevels: path.filter(({ id }) => isBelow(id)(other)).length,
      sameBrand: Number(item.brandId !== 0 && other.brandId === item.brandId),
    }))
    .filter(({ sharedLevels }) => sharedLevels > 0)
    .sort(
      (a, b) => b.sharedLevels - a.sharedLevels || b.sameBrand - a.sameBrand || priceGap(a.other) - priceGap(b.other),
    )
    .map(({ other }) => other)
}

export const similarItems = section(Kind.Kind_ITEM_LIST, 'itemListContents', (visit) => {
  const itemIds = visit.records.items(findSimilar(visit).slice(0, MAX_SIMILAR_ITEMS))
  if (itemIds.length === 0) return undefined
  return new api.ItemListContent({ title: 'Similar items', style: api.ItemListContent.Style.GRID, itemIds })
})

/** The item's brand and the kinds of its department, each with the photo of an item that the search finds. */
export const relatedSearches = section(Kind.Kind_CRITERIA_LIST, 'criteriaListContents', (visit) => {
  const { brandId, categoryId } = visit.item
  const [department] = categoryPath(categoryId)
  if (!department) return undefined
  const similar = findSimilar(visit)

  function search(title: string, fields: Fields<api.SearchCriteria>, fits: (item: ItemRow) => boolean) {
    const cover = similar.find(fits)?.photos[0]
    const searchCriteria = new api.SearchCriteria(fields)
    return cover ? [new api.CriteriaList({ title, searchCriteria, coverPhotoUrl: visit.url(cover) })] : []
  }

  const kinds = childCategories(department.id).flatMap(({ id }) => childCategories(id))
  const criteriaList = [
    ...(brandId ? search(nameOf(BRANDS, brandId), { brandId: [brandId] }, (item) => item.brandId === brandId) : []),
    ...kinds.flatMap(({ id, name }) => search(name, { categoryId: [id] }, isBelow(id))),
  ].slice(0, MAX_SEARCHES)
  if (criteriaList.length < 2) return undefined
  const searchCriteria = new api.SearchCriteria({ categoryId: [department.id] })
  return new api.CriteriaListContent({ title: `More in ${department.name}`, searchCriteria, criteriaList })
})
