import { selectPreferredZipCode } from '@/core/delivery/preferredZipCodeSlice'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { illegalState, throwError } from '@/util/illegalState'
import { isNotNil } from '@/util/values'
import { makeSelectSavedSearchId } from '../state/savedSearchSelectors'
import { makeSelectShouldLoadRelatedHashtagsFromSearchModel, selectSearchResult } from '../state/searchSelectors'

const { FacetType } = api

const allFacetsBut = (...omitted: unknown[]) =>
  Object.values(FacetType).filter(
    (type): type is api.FacetType => type !== FacetType.UNKNOWN_FACET && !omitted.includes(type),
  )

const FACETS_BY_CONTEXT = {
  search: allFacetsBut(FacetType.HASHTAG),
  profile: allFacetsBut(FacetType.HASHTAG, FacetType.SELLER_IDS, FacetType.DISTANCE),
  profileWithHashtag: allFacetsBut(FacetType.SELLER_IDS, FacetType.DISTANCE),
}

export type SearchTarget = { id: string; context: keyof typeof FACETS_BY_CONTEXT }

const selectSavedSearchId = makeSelectSavedSearchId()
const selectNeedsHashtagFacets = makeSelectShouldLoadRelatedHashtagsFromSearchModel()

const requireAnalytics = (criteria: api.SearchCriteria) => criteria.keyword !== ''

/** An instance that has its criteria. */
export function requireSearch(state: AppState, id: string) {
  const result = selectSearchResult(state, id)
  return result?.criteria ? { ...result, criteria: result.criteria } : throwError(illegalState('searchRequests.ts'))
}

export function buildSearchRequest({ id, context }: SearchTarget, state: AppState) {
  const { criteria, searchType, searchConditionId } = requireSearch(state, id)
  // Sorted by newest, a search that equals a saved one counts as a look at its new items.
  const viewedId = criteria.sort === api.SearchCriteria.Sort.NEWEST ? selectSavedSearchId(state, { criteria }) : null
  const hashtagFacets = selectNeedsHashtagFacets(state, { criteria }) ? [FacetType.HASHTAG] : []
  return new api.SearchRequest({
    criteria,
    searchType,
    facetsToRetrieve: [...new Set([...FACETS_BY_CONTEXT[context], ...hashtagFacets])],
    conditionId: searchConditionId ?? viewedId,
    analytics: requireAnalytics(criteria),
    defaultBuyerZipCode: selectPreferredZipCode(state),
  })
}

function makeRelatedSearchRequestBase(
  { searchId, items: { rows: itemIds }, criteria }: ReturnType<typeof requireSearch>,
  { items, itemDetails }: AppState['entity'],
) {
  const heldItems = itemIds.map((id) => items[id]).filter(isNotNil)
  return new api.RelatedSearchRequest({
    originalSearchId: searchId,
    originalSearchQueryMetadata: new api.SearchQueryMetadata({
      itemIds,
      criteria,
      brandIds: itemIds.map((id) => itemDetails[id]?.brandId).filter(isNotNil),
      categoryIds: heldItems.map(({ categoryId }) => categoryId),
      onSaleCount: heldItems.filter(({ status }) => status === api.Item.Status.ON_SALE).length,
    }),
  })
}

export function buildRelatedSearchRequest(id: string, state: AppState) {
  const search = requireSearch(state, id)
  const base = makeRelatedSearchRequestBase(search, state.entity)
  const first = new api.RelatedSearchSubRequest({ request: new api.SearchRequest({ criteria: search.criteria }) })
  return new api.RelatedSearchRequest({ ...base, request: search.nextRelatedRequest ?? first })
}
