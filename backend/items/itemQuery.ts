import { api, type Fields } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { compareKeys, type SortKey } from '../frame/paging.ts'
import { SIZE_GROUPS } from '../master/attributes.ts'
import { categoryPath } from '../master/categories.ts'
import { findShippingClass } from '../master/shipping.ts'
import { milesBetween } from '../places/zipCodes.ts'
import { normalizeHashtag } from './hashtags.ts'
import { type ItemRow, isSold, itemNumber, publicItems } from './items.ts'
import { createTextMatch } from './textMatch.ts'

const { Sort } = api.SearchCriteria

type FoundItem = ItemRow & { sortKey: SortKey }
export type QueryOptions = {
  /** Where `distance` is measured from; without it no distance filters. */
  zipCode?: string
  /** Leaves out what was listed later, so that further pages show the same market as the first. */
  listedUntil?: number
}

export function shippingTypesOf(item: ItemRow) {
  return [
    ...(item.localPartnerId === null ? [] : [api.ShippingType.LOCAL_DELIVERY]),
    ...(item.shippingClassId === null ? [] : [api.ShippingType.NATIONAL_DELIVERY]),
  ]
}

function buyersShippingFee({ shippingClassId, shippingPayerId }: ItemRow) {
  if (shippingClassId === null) return null
  return shippingPayerId === api.ShippingPayer.Id.SELLER ? 0 : (findShippingClass(shippingClassId)?.fee ?? 0)
}

type Test = (item: ItemRow) => boolean

const sizeGroupIdOf = ({ sizeId }: ItemRow) =>
  SIZE_GROUPS.find(({ sizes }) => sizes.some(({ id }) => id === sizeId))?.id

/** No test for an empty list: it lets everything through. */
function anyOf<Value>(wanted: readonly Value[], heldBy: (item: ItemRow) => Value[]) {
  const values = new Set(wanted)
  return values.size > 0 && ((item: ItemRow) => heldBy(item).some((value) => values.has(value)))
}

const oneOf = <Value>(wanted: readonly Value[], heldBy: (item: ItemRow) => Value) =>
  anyOf(wanted, (item) => [heldBy(item)])

/** A bound of 0 is no bound. */
function within(range: { min: number; max: number } | null, heldBy: (item: ItemRow) => number | null) {
  if (!range?.min && !range?.max) return false
  return (item: ItemRow) => {
    const value = heldBy(item)
    return value !== null && value >= range.min && (!range.max || value <= range.max)
  }
}

/** Every filter of the criteria but the keyword. Only those that are set cost time. */
export function createFilter(criteria: api.SearchCriteria, { zipCode, listedUntil }: QueryOptions = {}): Test {
  const { distance } = criteria
  const [excludedTypes, excludedIds] = [new Set(criteria.excludeShippingType), new Set(criteria.excludeItemIds)]
  const candidates: (Test | false)[] = [
    oneOf(criteria.status, (item) => item.status),
    anyOf(criteria.categoryId, (item) => categoryPath(item.categoryId).map(({ id }) => id)),
    oneOf(criteria.brandId, (item) => item.brandId),
    oneOf(criteria.sizeId, (item) => item.sizeId),
    oneOf(criteria.sizeGroupId, sizeGroupIdOf),
    oneOf(criteria.colorId, (item) => item.colorId),
    oneOf(criteria.conditionId, (item) => item.conditionId),
    oneOf(criteria.sellerId, (item) => item.sellerId),
    oneOf(criteria.shippingPayerId, (item) => item.shippingPayerId),
    anyOf(criteria.shippingType, shippingTypesOf),
    anyOf(criteria.hashtags.map(normalizeHashtag), (item) => item.hashtags),
    ...criteria.customFacets.map(({ facetTitle, facetValues }) =>
      oneOf(facetValues, (item) => item.attributes[facetTitle]),
    ),
    (item) => shippingTypesOf(item).some((type) => !excludedTypes.has(type)),
    excludedIds.size > 0 && ((item) => !excludedIds.has(item.id)),
    within({ min: criteria.minPrice, max: criteria.maxPrice }, (item) => item.price),
    within(criteria.createdTime, (item) => item.created),
    within(criteria.updatedTime, (item) => item.updated),
    within(criteria.soldTime, (item) => item.sold),
    within(criteria.nationalShippingFee, buyersShippingFee),
    criteria.authenticity.includes(api.Authenticity.LUX) && ((item) => item.isAuthenticated),
    criteria.withCouponOnly && ((item) => item.couponId !== null),
    criteria.priceDropOnly && ((item) => item.originalPrice !== null),
    distance !== 0 && !!zipCode && ((item) => milesBetween(zipCode, item.zipCode) <= distance),
    listedUntil !== undefined && ((item) => item.created <= listedUntil),
  ]
  const tests = candidates.filter((test) => test !== false)
  return (item) => tests.every((test) => test(item))
}

function boostOf(item: ItemRow, boosts: api.Boosts | null) {
  if (!boosts) return 0
  const isInCategory = categoryPath(item.categoryId).some(({ id }) => boosts.categoryId.includes(id))
  return [isInCategory, boosts.brandId.includes(item.brandId), boosts.colorId.includes(item.colorId)].filter(Boolean)
    .length
}

/** What the sort order puts before "newest first". */
function rankOf(item: ItemRow, { sort, boosts }: api.SearchCriteria, relevance: number): SortKey {
  switch (sort) {
    case Sort.NEWEST:
      return []
    case Sort.LOWEST_PRICE:
      return [item.price]
    case Sort.HIGHEST_PRICE:
      return [-item.price]
    case Sort.LIKES:
      return [-item.likeCount]
    case Sort.RECENTLY_SOLD:
      return [-(item.sold ?? 0)]
    default:
      return [Number(isSold(item)), -relevance, -boostOf(item, boosts)]
  }
}

/** Rates how well a public item meets the criteria; 0 when it doesn't. */
export function createMatch(criteria: api.SearchCriteria, options?: QueryOptions) {
  const relevanceOf = createTextMatch(criteria.keyword)
  const passes = createFilter(criteria, options)
  return (item: ItemRow) => (item.bundledItemIds.length === 0 && passes(item) ? relevanceOf(item) : 0)
}

/** All public items that meet the criteria, in their sort order. `sortKey` is what `paginate` needs. */
export function queryItems(db: Database, fields: Fields<api.SearchCriteria>, options?: QueryOptions): FoundItem[] {
  const criteria = new api.SearchCriteria(fields)
  const relevanceOf = createMatch(criteria, options)
  const found: FoundItem[] = []
  for (const item of publicItems(db).values()) {
    const relevance = relevanceOf(item)
    if (relevance > 0) found.push({ ...item, sortKey: [...rankOf(item, criteria, relevance), -itemNumber(item)] })
  }
  return found.sort((a, b) => compareKeys(a.sortKey, b.sortKey))
}
