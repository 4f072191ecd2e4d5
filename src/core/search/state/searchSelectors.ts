import { findDefaultAddress } from '@/core/address/addressSelectors'
import { selectPreferredZipCode } from '@/core/delivery/preferredZipCodeSlice'
import { selectExperimentVariant } from '@/core/experiments/experimentSelectors'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { createAppSelector } from '@/core/store/createAppSelector'
import { isLoading } from '@/core/store/loadable'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { type CriteriaKey, countFilters, isHashtagKeyword, isSameSet, usesFilter } from '../criteria'
import { RELATED_ITEMS_KEY, type SearchResultState } from './searchState'

type Instance = { id: string }
type WithGroup = Instance & { group: api.FacetGroup }

const { FacetType } = api

/** The variant of both hashtag experiments in which related hashtags come from the search's own facets. */
export const HASHTAGS_FROM_FACETS = 3

export const selectSearchResult = (state: AppState, id: string): SearchResultState | undefined =>
  state.search.results[id]

export const selectCriteria = (state: AppState, id: string) => selectSearchResult(state, id)?.criteria

export const selectDistanceGroup = (state: AppState, id: string) =>
  selectSearchResult(state, id)?.facetGroups.find(({ facetType }) => facetType === FacetType.DISTANCE)

export const distancesOf = (group: api.FacetGroup | undefined) =>
  group?.facets.flatMap(({ criteria }) => criteria?.distance ?? []) ?? []

/** Of the default address, or else the one that was last chosen. */
export const selectUserZipCode = (state: AppState) =>
  findDefaultAddress(state.entity.deliverAddresses)?.zipCode1 || selectPreferredZipCode(state)

/** Whether the held items answer other criteria than the held ones. */
export const isOutdated = (result: SearchResultState) => result.criteriaVersion !== result.searchedVersion

export const needsSearch = (result: SearchResultState) =>
  isOutdated(result) && !(isLoading(result.items) && result.askedVersion === result.criteriaVersion)

/** Only related items can follow. */
export const isEndOfSearch = ({ items: { nextKey } }: SearchResultState) =>
  nextKey === undefined || nextKey === RELATED_ITEMS_KEY

const criteriaOf = (state: AppState, { id }: Instance) => selectCriteria(state, id)
const facetGroupsOf = (state: AppState, { id }: Instance) => selectSearchResult(state, id)?.facetGroups
const isHashtagSearch = (state: AppState, props: Instance) => isHashtagKeyword(criteriaOf(state, props)?.keyword)
const givenGroup = (_: AppState, { group }: WithGroup) => group

export const makeSelectAppliedFilterCount = () =>
  createAppSelector('makeSelectAppliedFilterCount', [criteriaOf], (criteria) => (criteria ? countFilters(criteria) : 0))

type FacetWithOwnRule =
  api.FacetType.SHIPPING_PAYER | api.FacetType.LOCAL_DELIVERY_ELIGIBILITY | api.FacetType.SKU_METADATA

const KEY_OF_FACET_TYPE: Record<Exclude<api.FacetType, FacetWithOwnRule>, CriteriaKey | undefined> = {
  [FacetType.UNKNOWN_FACET]: undefined,
  [FacetType.CATEGORY_IDS]: 'categoryId',
  [FacetType.BRAND_IDS]: 'brandId',
  [FacetType.SIZE_IDS]: 'sizeId',
  [FacetType.AUTHENTICITY]: 'authenticity',
  [FacetType.CONDITION_IDS]: 'conditionId',
  [FacetType.ITEM_COLORS]: 'colorId',
  [FacetType.ITEM_STATUS]: 'status',
  [FacetType.WITH_COUPON_ONLY]: 'withCouponOnly',
  [FacetType.SELLER_IDS]: 'sellerId',
  [FacetType.DISTANCE]: 'distance',
  [FacetType.HASHTAG]: 'hashtags',
}

function usesGroup(criteria: api.SearchCriteria, { facetType, displayTitle }: api.FacetGroup) {
  switch (facetType) {
    case FacetType.SHIPPING_PAYER:
      return isSameSet(criteria.shippingPayerId, [api.ShippingPayer.Id.SELLER])
    case FacetType.LOCAL_DELIVERY_ELIGIBILITY:
      return isSameSet(criteria.shippingType, [api.ShippingType.LOCAL_DELIVERY])
    case FacetType.SKU_METADATA:
      return criteria.customFacets.some(({ facetTitle }) => facetTitle === displayTitle)
  }
  const key = KEY_OF_FACET_TYPE[facetType]
  return key !== undefined && usesFilter(criteria, key)
}

export const makeSelectIsFacetGroupSelected = () =>
  createAppSelector(
    'makeSelectIsFacetGroupSelected',
    [criteriaOf, givenGroup],
    (criteria, group) => !!criteria && usesGroup(criteria, group),
  )

export const makeSelectSegmentedFacetSelection = () =>
  createAppSelector(
    'makeSelectSegmentedFacetSelection',
    [criteriaOf, givenGroup],
    (criteria, { facetType, facets }) => {
      const index =
        criteria && facetType === FacetType.ITEM_STATUS && facets.length === 2
          ? facets.findIndex((facet) => facet.criteria && isSameSet(facet.criteria.status, criteria.status))
          : -1
      return { start: index === 0, end: index === 1 }
    },
  )

export const makeSelectFilteredFacetGroups = () =>
  createAppSelector(
    'makeSelectFilteredFacetGroups',
    [
      facetGroupsOf,
      (_: AppState, props: Instance & { includeHashtagFacetGroup: boolean }) => props.includeHashtagFacetGroup,
    ],
    (groups, withHashtags) =>
      withHashtags ? groups : groups?.filter((group) => group.facetType !== FacetType.HASHTAG),
  )

export const makeSelectShouldLoadRelatedHashtagsFromSearchModel =
  () =>
  (state: AppState, { criteria }: { criteria: api.SearchCriteria }) => {
    const experiment = isHashtagKeyword(criteria.keyword) ? 'app-interest-page' : 'app-hashtag-in-search-result'
    return selectExperimentVariant(state, experiment) === HASHTAGS_FROM_FACETS
  }

export const makeSelectRelatedHashtagsFromSearchFacets = () =>
  createAppSelector(
    'makeSelectRelatedHashtagsFromSearchFacets',
    [facetGroupsOf, isHashtagSearch],
    (groups, isHashtag) =>
      groups
        ?.find(({ facetType }) => facetType === FacetType.HASHTAG)
        ?.facets.slice(0, isHashtag ? 6 : 8)
        .map(({ title, popularity }) => new api.Hashtag({ name: title, itemCount: popularity })),
  )

export function makeSelectRelatedHashtagsForKeywordSearch() {
  const selectFromFacets = makeSelectRelatedHashtagsFromSearchFacets()
  return (state: AppState, props: Instance) => {
    const variant = selectExperimentVariant(state, 'app-hashtag-in-search-result')
    if (isHashtagSearch(state, props)) return undefined
    if (variant > BaseExperimentVariant.EXPERIMENT) return selectFromFacets(state, props)
    return variant === BaseExperimentVariant.EXPERIMENT
      ? selectSearchResult(state, props.id)?.relatedHashtags
      : undefined
  }
}
