import { api } from '@/schema/api'
import { isEqual } from '@/util/values'

export type CriteriaKey = Exclude<keyof api.SearchCriteria, 'toJSON'>

export const filterStatusMapping = {
  any: [],
  forSale: [api.Item.Status.ON_SALE],
  sold: [api.Item.Status.SOLD_OUT, api.Item.Status.TRADING],
} satisfies Record<string, api.Item.Status[]>

export type FilterStatus = keyof typeof filterStatusMapping

/** What the filter badge counts and a reset clears. */
export const FILTER_GROUPS: CriteriaKey[][] = [
  ['categoryId'],
  ['brandId'],
  ['sizeId', 'sizeGroupId'],
  ['conditionId'],
  ['shippingPayerId'],
  ['status'],
  ['minPrice', 'maxPrice'],
  ['colorId'],
  ['authenticity'],
  ['shippingType'],
  ['withCouponOnly'],
  ['hashtags'],
]

const VALUE_KEYS = [
  'keyword',
  'minPrice',
  'maxPrice',
  'boosts',
  'legacyAnalytics',
  'legacySearchId',
  'skuId',
  'createdTime',
  'updatedTime',
  'soldTime',
  'sort',
  'distance',
] as const

const SET_KEYS = [
  'categoryId',
  'brandId',
  'sizeId',
  'conditionId',
  'shippingPayerId',
  'status',
  'sizeGroupId',
  'sellerId',
  'sellerGender',
  'colorId',
  'customFacets',
  'authenticity',
  'shippingType',
  'excludeItemIds',
  'optionalWords',
] as const

const holdsAll = (held: readonly unknown[], wanted: readonly unknown[]) =>
  wanted.every((value) => held.some((other) => isEqual(value, other)))

export const isSameSet = (a: readonly unknown[], b: readonly unknown[]) => holdsAll(a, b) && holdsAll(b, a)

/** Whether two criteria are the same search. Hashtags, coupons and the backend's own filters take no part. */
export const isCriteriaEqual = (a: api.SearchCriteria, b: api.SearchCriteria) =>
  a === b || (VALUE_KEYS.every((key) => isEqual(a[key], b[key])) && SET_KEYS.every((key) => isSameSet(a[key], b[key])))

const allFieldsOf = (criteria: api.SearchCriteria) => api.SearchCriteria.toObject(criteria, { defaults: true })

/** Equal in every field, lists in order. An unset field equals its zero value. */
export const isCriteriaIdentical = (a?: api.SearchCriteria | null, b?: api.SearchCriteria | null) =>
  !!a && !!b && isEqual(allFieldsOf(a), allFieldsOf(b))

export const isHashtagKeyword = (text: string | undefined) => !!text?.startsWith('#') && !/\s/.test(text.trim())

export const isSaveSearchButtonDisabled = (criteria: api.SearchCriteria) => isHashtagKeyword(criteria.keyword)

export function usesFilter(criteria: api.SearchCriteria, key: CriteriaKey) {
  const value = criteria[key]
  return Array.isArray(value) ? value.length > 0 : Boolean(value)
}

export const countFilters = (criteria: api.SearchCriteria) =>
  FILTER_GROUPS.filter((keys) => keys.some((key) => usesFilter(criteria, key))).length

const CONTAINED_VALUES = ['keyword', 'maxPrice', 'minPrice', 'skuId'] as const
const CONTAINED_LISTS = [
  'categoryId',
  'brandId',
  'authenticity',
  'colorId',
  'conditionId',
  'shippingPayerId',
  'sizeGroupId',
  'sizeId',
  'status',
  'shippingType',
  'hashtags',
] as const

/** Whether `held` asks for everything that `part` asks for. */
export const containsCriteria = (held: api.SearchCriteria, part: api.SearchCriteria) =>
  CONTAINED_VALUES.every((key) => !part[key] || part[key] === held[key]) &&
  CONTAINED_LISTS.every((key) => holdsAll(held[key], part[key])) &&
  part.customFacets.every(({ facetTitle, facetValues }) =>
    held.customFacets.some((facet) => facet.facetTitle === facetTitle && holdsAll(facet.facetValues, facetValues)),
  )
