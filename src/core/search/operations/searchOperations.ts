import { relatedHashtags } from '@/core/api/endpoints/hashtag'
import { getAvailablePartners } from '@/core/api/endpoints/local'
import {
  getNewItems,
  getSearchContents,
  getSearchResult,
  postSearchCondition,
  searchRelated,
} from '@/core/api/endpoints/search'
import { selectExperimentVariant } from '@/core/experiments/experimentSelectors'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { canLoadNextPage } from '@/core/store/pagedList'
import { requestPushPermissions } from '@/core/store/systemOperations'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { isHashtagKeyword } from '../criteria'
import { hashtag_page_view, search, search_dynamic_facet_view, search_result_view } from '../searchEvents'
import { isOutdated, selectSearchResult, selectUserZipCode } from '../state/searchSelectors'
import { RELATED_ITEMS_KEY } from '../state/searchState'
import { addRecentSearch } from './recentSearchOperations'
import { buildRelatedSearchRequest, buildSearchRequest, requireSearch, type SearchTarget } from './searchRequests'

type Instance = { id: string }

export const refreshSearchResult = createAsyncThunk(
  'search/refreshSearchResult',
  (target: SearchTarget, { dispatch, getState }): Promise<api.SearchResponse> => {
    const request = buildSearchRequest(target, getState())
    return dispatch(getSearchResult({ request, searchId: target.id })).unwrap()
  },
)

export const fetchRelatedHashtags = createAsyncThunk(
  'search/fetchRelatedHashtags',
  async ({ searchQuery }: Instance & { searchQuery: string }, { dispatch }): Promise<api.Hashtag[]> => {
    const request = new api.GetRelatedHashtagsRequest({ searchQuery })
    return (await dispatch(relatedHashtags({ request })).unwrap()).relatedHashtags
  },
)

/** The search of the result screens: it also reports itself and joins the recent searches. */
export const refreshSearchResultWithTracking = createAsyncThunk(
  'search/refreshSearchResultWithTracking',
  async ({ id }: Instance, { dispatch, getState }): Promise<api.SearchResponse> => {
    const { criteria } = requireSearch(getState(), id)
    const askedAt = Date.now()
    const { keyword } = criteria
    const isHashtag = isHashtagKeyword(keyword)
    const refresh = dispatch(refreshSearchResult({ id, context: 'search' }))
    const variant = selectExperimentVariant(getState(), 'app-hashtag-in-search-result')
    if (variant === BaseExperimentVariant.EXPERIMENT && !isHashtag) {
      dispatch(fetchRelatedHashtags({ id, searchQuery: keyword }))
    }

    const response = await refresh.unwrap()
    const view = { id, resultNum: response.itemIds.length, numTotalSearchResults: response.numTotalResults }
    dispatch(search.trackThunk(id))
    if (isHashtag) dispatch(hashtag_page_view.trackThunk({ ...view, hashtag: keyword }))
    else dispatch(search_result_view.trackThunk(view))
    dispatch(addRecentSearch({ criteria, askedAt }))
    const components = response.facetGroups.map(({ systemName }) => systemName)
    dispatch(search_dynamic_facet_view.trackThunk({ id, components }))
    return response
  },
)

function canPaginate(state: AppState, id: string): boolean {
  const result = selectSearchResult(state, id)
  return !!result?.criteria && canLoadNextPage(result.items) && !isOutdated(result)
}

/** Loads further results while there are any, and related items after them. */
export const paginateSearchResult = createAsyncThunk(
  'search/paginateSearchResult',
  ({ id }: Instance, { dispatch, getState }): Promise<api.SearchResponse | api.RelatedSearchResponse> => {
    const { criteria, items, initRequestTime } = requireSearch(getState(), id)
    if (items.nextKey === RELATED_ITEMS_KEY) {
      const request = buildRelatedSearchRequest(id, getState())
      return dispatch(searchRelated({ request })).unwrap()
    }
    const request = new api.SearchRequest({ criteria, startKey: items.nextKey, initRequestTime })
    return dispatch(getSearchResult({ request, searchId: id })).unwrap()
  },
  { condition: ({ id }, { getState }): boolean => canPaginate(getState(), id) },
)

export const refreshSearchResultTabs = createAsyncThunk(
  'search/refreshSearchResultTabs',
  (target: SearchTarget, { dispatch, getState }): Promise<api.GetSearchContentResponse> =>
    dispatch(getSearchContents({ request: buildSearchRequest(target, getState()) })).unwrap(),
)

export const fetchNewItems = createAsyncThunk(
  'search/fetchNewItems',
  (id: string, { dispatch, getState }): Promise<api.SearchNewItemExistsResponse> => {
    const { criteria, lastSearched } = requireSearch(getState(), id)
    const request = new api.SearchNewItemExistsRequest({ criteria, lastUsed: lastSearched })
    return dispatch(getNewItems({ request })).unwrap()
  },
)

export const addSavedSearch = createAsyncThunk(
  'search/addSavedSearch',
  async ({ criteria, undoingRemoval }: { criteria: api.SearchCriteria; undoingRemoval?: boolean }, { dispatch }) => {
    const request = new api.SaveSearchConditionRequest({ condition: new api.SearchCondition({ criteria }) })
    const saved = await dispatch(postSearchCondition({ request, undoingRemoval })).unwrap()
    // Whoever saves a search is promised to hear of new items.
    if (!undoingRemoval) void dispatch(requestPushPermissions({ checkOnly: false }))
    return saved
  },
)

export const getLocalAvailablePartners = createAsyncThunk(
  'search/getLocalAvailablePartners',
  async (_, { dispatch, getState }): Promise<boolean> => {
    const zipCode = selectUserZipCode(getState())
    if (!zipCode) return false
    return (await dispatch(getAvailablePartners({ zipCode })).unwrap()).availablePartners.length > 0
  },
)
