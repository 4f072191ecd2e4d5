import { api, type Fields } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { compareKeys, type SortKey } from '../frame/paging.ts'
import { SIZE_GROUPS } from '../master/attributes.ts'
import { categoryPath } from '../master/categories.ts'
import { findShippingClass } from '../master/shipping.ts'
import { milesBetween } from '../places/zipCodes.ts'
import { normalizeHashtag } from './hashtags.ts'
import { type ItemRow, isPublic, isSold, itemNumber, selectItems } from './items.ts'
import { createTextMatch } from './textMatch.ts'

const { Sort } = api.SearchCriteria

export type FoundItem = ItemRow & { sortKey: SortKey }
export type QueryOptions = {
  /** Where `distance` is measured from; without it no distance filters. */
  zipCode?: string
  /** Leaves out what was listed later, so that further pages show the same market as the first. */
  listedUntil?: number
}

/** An empty filter lets everything through. */
const allows = <Value>(wanted: readonly Value[], ...held: Value[]) =>
  wanted.length === 0 || held.some((value) => wanted.includes(value))

/** A bound of 0 is no bound. */
function isWithin(value: number | null, range: { min: number; max: number } | null) {
  if (!range?.min && !range?.max) return true
  return value !== null && value >= range.min && (!range.max || value <= range.max)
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

/** Every filter of the criteria but the keyword. */
export function passesFilters(item: ItemRow, criteria: api.SearchCriteria, { zipCode }: QueryOptions = {}) {
  const sizeGroup = SIZE_GROUPS.find(({ sizes }) => sizes.some(({ id }) => id === item.sizeId))
  return (
    allows(criteria.status, item.status) &&
    allows(criteria.categoryId, ...categoryPath(item.categoryId).map(({ id }) => id)) &&
    allows(criteria.brandId, item.brandId) &&
    allows(criteria.sizeId, item.sizeId) &&
    allows(criteria.sizeGroupId, sizeGroup?.id) &&
    allows(criteria.colorId, item.colorId) &&
    allows(criteria.conditionId, item.conditionId) &&
    allows(criteria.sellerId, item.sellerId) &&
    allows(criteria.shippingPayerId, item.shippingPayerId) &&
    allows(criteria.shippingType, ...shippingTypesOf(item)) &&
    allows(criteria.hashtags.map(normalizeHashtag), ...item.hashtags) &&
    criteria.customFacets.every(({ facetTitle, facetValues }) => allows(facetValues, item.attributes[facetTitle])) &&
    shippingTypesOf(item).some((type) => !criteria.excludeShippingType.includes(type)) &&
    !criteria.excludeItemIds.includes(item.id) &&
    isWithin(item.price, { min: criteria.minPrice, max: criteria.maxPrice }) &&
    isWithin(item.created, criteria.createdTime) &&
    isWithin(item.updated, criteria.updatedTime) &&
    isWithin(item.sold, criteria.soldTime) &&
    isWithin(buyersShippingFee(item), criteria.nationalShippingFee) &&
    (item.isAuthenticated || !criteria.authenticity.includes(api.Authenticity.LUX)) &&
    (item.couponId !== null || !criteria.withCouponOnly) &&
    (item.originalPrice !== null || !criteria.priceDropOnly) &&
    (!criteria.distance || !zipCode || milesBetween(zipCode, item.zipCode) <= criteria.distance)
  )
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

/** All public items that meet the criteria, in their sort order. `sortKey` is what `paginate` needs. */
export function queryItems(db: Database, fields: Fields<api.SearchCriteria>, options: QueryOptions = {}): FoundItem[] {
  const criteria = new api.SearchCriteria(fields)
  const relevanceOf = createTextMatch(criteria.keyword)
  return selectItems(db, 'WHERE created <= ?', options.listedUntil ?? Number.MAX_SAFE_INTEGER)
    .filter((item) => isPublic(item) && item.bundledItemIds.length === 0 && passesFilters(item, criteria, options))
    .flatMap((item) => {
      const relevance = relevanceOf(item)
      return relevance > 0 ? [{ ...item, sortKey: [...rankOf(item, criteria, relevance), -itemNumber(item)] }] : []
    })
    .sort((a, b) => compareKeys(a.sortKey, b.sortKey))
}
