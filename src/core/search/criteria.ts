import { api, type Fields } from '@/schema/api'
import { isEqual } from '@/util/values'

export type CriteriaKey = Exclude<keyof api.SearchCriteria, 'toJSON'>

export const filterStatusMapping = {
  any: [],
  forSale: [api.Item.Status.ON_SALE],
  sold: [api.Item.Status.SOLD_OUT, api.Item.Status.TRADING],
} satisfies Record<string, api.Item.Status[]>

export type FilterStatus = keyof typeof filterStatusMapping

/** Filters whose chip is a switch. Most others open a list. */
export type SwitchFacet =
  | api.FacetType.AUTHENTICITY
  | api.FacetType.SHIPPING_PAYER
  | api.FacetType.LOCAL_DELIVERY_ELIGIBILITY
  | api.FacetType.WITH_COUPON_ONLY

/** The filter badge counts these groups, and a reset clears them. Other filters have a reset of their own. */
const FILTER_GROUPS: Record<CriteriaKey, string | null> = {
  categoryId: 'category',
  brandId: 'brand',
  sizeId: 'size',
  sizeGroupId: 'size',
  conditionId: 'condition',
  shippingPayerId: 'shipping payer',
  status: 'status',
  minPrice: 'price',
  maxPrice: 'price',
  colorId: 'color',
  authenticity: 'authenticity',
  shippingType: 'shipping type',
  withCouponOnly: 'coupon',
  hashtags: 'hashtags',
  keyword: null,
  sort: null,
  distance: null,
  sellerId: null,
  customFacets: null,
  boosts: null,
  createdTime: null,
  excludeItemIds: null,
  excludeShippingType: null,
  legacyAnalytics: null,
  legacySearchId: null,
  nationalShippingFee: null,
  optionalWords: null,
  priceDropOnly: null,
  sellerGender: null,
  skuId: null,
  soldTime: null,
  updatedTime: null,
}

export const FILTER_KEYS = Object.keys(FILTER_GROUPS).filter(
  (key): key is CriteriaKey => !!FILTER_GROUPS[key as CriteriaKey],
)

const holdsAll = (held: readonly unknown[], wanted: readonly unknown[]) =>
  wanted.every((value) => held.some((other) => isEqual(value, other)))

export const isSameSet = (a: readonly unknown[], b: readonly unknown[]) => holdsAll(a, b) && holdsAll(b, a)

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
  new Set(FILTER_KEYS.filter((key) => usesFilter(criteria, key)).map((key) => FILTER_GROUPS[key])).size

/** Whether `held` asks for everything that `part` asks for. */
export function containsCriteria(held: api.SearchCriteria, part: api.SearchCriteria) {
  const heldFields = allFieldsOf(held)
  const { customFacets: _, ...wantedFields } = allFieldsOf(part)
  return (
    Object.entries(wantedFields).every(([key, wanted]) => {
      const value = heldFields[key]
      return Array.isArray(value) && Array.isArray(wanted) ? holdsAll(value, wanted) : !wanted || isEqual(value, wanted)
    }) &&
    part.customFacets.every(({ facetTitle, facetValues }) =>
      held.customFacets.some((facet) => facet.facetTitle === facetTitle && holdsAll(facet.facetValues, facetValues)),
    )
  )
}

/** A search counts as saved when it differs from a saved one in these alone. */
const NOT_COMPARED: Fields<api.SearchCriteria> = {
  hashtags: [],
  withCouponOnly: false,
  nationalShippingFee: null,
  priceDropOnly: false,
  excludeShippingType: [],
}

const compared = (criteria: api.SearchCriteria) => new api.SearchCriteria({ ...criteria, ...NOT_COMPARED })

/** Whether two criteria are the same search, whatever the order of their lists. */
export const isCriteriaEqual = (a: api.SearchCriteria, b: api.SearchCriteria) =>
  containsCriteria(compared(a), compared(b)) && containsCriteria(compared(b), compared(a))
