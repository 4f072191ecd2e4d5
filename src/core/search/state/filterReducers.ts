import type { PayloadAction } from '@reduxjs/toolkit'
import { api } from '@/schema/api'
import {
  type CriteriaKey,
  FILTER_KEYS,
  type FilterStatus,
  filterStatusMapping,
  isCriteriaIdentical,
  usesFilter,
} from '../criteria'
import type { SearchState } from './searchState'

/** A copy of an instance's criteria, and which filters the backend has set by itself. Lists are replaced whole. */
type Edit = { criteria: api.SearchCriteria; appliedFilters: api.AutoAppliedFilter[] }

type With<Fields> = { id: string } & Fields
type ListKey = { [Key in CriteriaKey]: api.SearchCriteria[Key] extends unknown[] ? Key : never }[CriteriaKey]

/** Makes a reducer that edits an instance's criteria. Only a real change asks for a new search. */
const editing =
  <Payload extends string | { id: string } = string>(change: (edit: Edit, payload: Payload) => void) =>
  (state: SearchState, { payload }: PayloadAction<Payload>) => {
    const result = state.results[typeof payload === 'string' ? payload : payload.id]
    if (!result?.criteria) return
    const edit = { criteria: new api.SearchCriteria(result.criteria), appliedFilters: result.appliedFilters }
    change(edit, payload)
    result.appliedFilters = edit.appliedFilters
    if (isCriteriaIdentical(edit.criteria, result.criteria)) return
    result.criteria = edit.criteria
    result.criteriaVersion++
  }

function dropApplied(edit: Edit, isDropped: (filter: api.SearchCriteria) => boolean) {
  edit.appliedFilters = edit.appliedFilters.filter(
    ({ searchCriteria }) => !searchCriteria || !isDropped(searchCriteria),
  )
}

const resetAppliedFilterForGroup = (edit: Edit, key: CriteriaKey) =>
  dropApplied(edit, (filter) => usesFilter(filter, key))

function clear(edit: Edit, ...keys: CriteriaKey[]) {
  for (const key of keys) {
    edit.criteria = new api.SearchCriteria({ ...edit.criteria, [key]: undefined })
    resetAppliedFilterForGroup(edit, key)
  }
}

/** Answers whether the value was added. */
function toggle<Key extends ListKey>(edit: Edit, key: Key, value: api.SearchCriteria[Key][number]) {
  const held: unknown[] = edit.criteria[key]
  const isAdded = !held.includes(value)
  Object.assign(edit.criteria, { [key]: isAdded ? [...held, value] : held.filter((other) => other !== value) })
  if (!isAdded) dropApplied(edit, (filter) => filter[key][0] === value)
  return isAdded
}

/** For a list that acts as a switch: it holds the one value or nothing. */
function flip<Key extends ListKey>(edit: Edit, key: Key, value: api.SearchCriteria[Key][number]) {
  const held: unknown[] = edit.criteria[key]
  if (held.includes(value)) clear(edit, key)
  else Object.assign(edit.criteria, { [key]: [value] })
}

function chooseSizes({ criteria }: Edit, sizeId: number[], sizeGroupId: number[] = []) {
  Object.assign(criteria, { sizeId, sizeGroupId })
}

function toggleFacetValue(edit: Edit, facet: api.CustomFacet) {
  const { customFacets } = edit.criteria
  const held = customFacets.find(({ facetTitle }) => facetTitle === facet.facetTitle)
  const [value] = facet.facetValues
  if (!held) edit.criteria.customFacets = [...customFacets, facet]
  if (!held || value === undefined) return

  const isAdded = !held.facetValues.includes(value)
  const facetValues = isAdded ? [...held.facetValues, value] : held.facetValues.filter((other) => other !== value)
  const changed = facetValues.length > 0 ? [new api.CustomFacet({ ...held, facetValues })] : []
  edit.criteria.customFacets = customFacets.flatMap((other) => (other === held ? changed : other))
  if (!isAdded) resetAppliedFilterForGroup(edit, 'customFacets')
}

type CategoryChoice = { category: Pick<api.ItemCategory, 'id' | 'sizeGroupId'>; presetSizeIds: number[] }

export const filterReducers = {
  updateKeyword: editing<With<{ keyword: string }>>(({ criteria }, { keyword }) => {
    criteria.keyword = keyword
  }),
  updateSort: editing<With<{ sort: api.SearchCriteria.Sort }>>(({ criteria }, { sort }) => {
    criteria.sort = sort
  }),
  updateStatus: editing<With<{ status: FilterStatus }>>((edit, { status }) => {
    const statuses = filterStatusMapping[status]
    edit.criteria.status = [...statuses]
    dropApplied(edit, (filter) => filter.status.length > 0 && filter.status[0] === statuses[0])
  }),
  updatePrices: editing<With<{ minPrice?: number; maxPrice?: number }>>((edit, prices) => {
    for (const bound of ['minPrice', 'maxPrice'] as const) {
      const price = prices[bound]
      if (price === undefined) continue
      edit.criteria[bound] = price
      resetAppliedFilterForGroup(edit, bound)
    }
  }),

  updateCategory: editing<With<CategoryChoice>>((edit, { category, presetSizeIds }) => {
    clear(edit, 'categoryId')
    edit.criteria.categoryId = [category.id]
    if (presetSizeIds.length > 0) chooseSizes(edit, presetSizeIds)
    else if (category.sizeGroupId === 0) clear(edit, 'sizeGroupId', 'sizeId')
    else chooseSizes(edit, [], [category.sizeGroupId])
  }),
  toggleCategory: editing<With<{ categoryId: number; presetSizeIds?: number[] }>>(
    (edit, { categoryId, presetSizeIds = [] }) => {
      if (toggle(edit, 'categoryId', categoryId) && presetSizeIds.length > 0) chooseSizes(edit, presetSizeIds)
    },
  ),
  toggleSize: editing<With<{ sizeId: number }>>((edit, { sizeId }) => {
    if (toggle(edit, 'sizeId', sizeId)) edit.criteria.sizeGroupId = []
  }),
  updateSizeGroup: editing<With<{ sizeGroupId: number }>>((edit, { sizeGroupId }) =>
    chooseSizes(edit, [], [sizeGroupId]),
  ),

  toggleBrand: editing<With<{ brandId: number }>>((edit, { brandId }) => toggle(edit, 'brandId', brandId)),
  toggleColor: editing<With<{ colorId: number }>>((edit, { colorId }) => toggle(edit, 'colorId', colorId)),
  toggleHashtag: editing<With<{ hashtag: string }>>((edit, { hashtag }) => toggle(edit, 'hashtags', hashtag)),
  toggleCondition: editing<With<{ conditionId: number }>>((edit, { conditionId }) =>
    toggle(edit, 'conditionId', conditionId),
  ),
  toggleSellerFilter: editing<With<{ userIds: number[] }>>((edit, { userIds }) => {
    for (const userId of userIds) toggle(edit, 'sellerId', userId)
  }),
  toggleCustomFacet: editing<With<{ facet: api.CustomFacet }>>((edit, { facet }) => toggleFacetValue(edit, facet)),
  toggleDistanceLimit: editing<With<{ distanceLimit: number }>>((edit, { distanceLimit }) => {
    edit.criteria.distance = distanceLimit
    dropApplied(edit, (filter) => filter.distance === distanceLimit)
  }),

  toggleShippingFree: editing((edit) => flip(edit, 'shippingPayerId', api.ShippingPayer.Id.SELLER)),
  toggleLocal: editing((edit) => flip(edit, 'shippingType', api.ShippingType.LOCAL_DELIVERY)),
  toggleAuthenticity: editing((edit) => flip(edit, 'authenticity', api.Authenticity.LUX)),
  toggleWithCouponOnly: editing((edit) => {
    edit.criteria.withCouponOnly = !edit.criteria.withCouponOnly
    resetAppliedFilterForGroup(edit, 'withCouponOnly')
  }),

  resetCategory: editing((edit) => clear(edit, 'categoryId', 'sizeGroupId', 'sizeId')),
  resetSize: editing((edit) => clear(edit, 'sizeId', 'sizeGroupId')),
  resetBrand: editing((edit) => clear(edit, 'brandId')),
  resetCondition: editing((edit) => clear(edit, 'conditionId')),
  resetColor: editing((edit) => clear(edit, 'colorId')),
  resetHashtag: editing((edit) => clear(edit, 'hashtags')),
  resetDistanceLimit: editing((edit) => clear(edit, 'distance')),
  clearSellerFilter: editing<{ id: string }>((edit) => clear(edit, 'sellerId')),
  resetCustomFacet: editing<With<{ facetTitle: string }>>((edit, { facetTitle }) => {
    const others = edit.criteria.customFacets.filter((facet) => facet.facetTitle !== facetTitle)
    if (others.length < edit.criteria.customFacets.length) resetAppliedFilterForGroup(edit, 'customFacets')
    edit.criteria.customFacets = others
  }),
  resetCriteriaFilters: editing((edit) => {
    clear(edit, ...FILTER_KEYS)
    edit.appliedFilters = []
  }),
}
