import type { ActionReducerMapBuilder } from '@reduxjs/toolkit'
import { getFollowingItems } from '@/core/api/endpoints/me'
import { getSearchResult } from '@/core/api/endpoints/search'
import { toFriendlyErrorMessage } from '@/core/api/errorResult'
import { normalizeResultNextKey } from '@/core/api/normalizeResultNextKey'
import { isLatest } from '@/core/store/isLatest'
import { api } from '@/schema/api'
import { isCriteriaIdentical } from '../criteria'
import { paginateSearchResult, refreshSearchResult } from '../operations/searchOperations'
import type { SearchResultState, SearchState } from './searchState'

type Action = { meta: { requestId: string; aborted?: boolean } }
type Page = { itemIds: string[]; nextKey: string }
type Result = SearchResultState | undefined

const withoutRepeats = (held: string[], arriving: string[]) => [...new Set([...held, ...arriving])]

function searchStarted(result: Result, { meta }: Action) {
  if (!result) return
  result.latestSearch = { requestId: meta.requestId, version: result.criteriaVersion }
  result.isFetching = true
  result.hasErrorInLastSearchApiCall = false
  result.hasNewItems = false
  result.sideRequestIds.newItems = undefined
  result.pageRequestId = undefined
  result.isPaginating = false
  result.hasNextPageFailed = false
}

/** Answers whether this was the latest search. */
function searchEnded(result: Result, action: Action): result is SearchResultState {
  if (!result || !isLatest(result.latestSearch?.requestId, action)) return false
  result.isFetching = false
  result.isUpdatingCriteria = false
  return true
}

function searchFailed(result: Result, action: Action & { payload: unknown }) {
  if (!searchEnded(result, action)) return
  result.hasErrorInLastSearchApiCall = !action.meta.aborted
  result.errorMessage = toFriendlyErrorMessage(action.payload)
}

function appendPage(result: SearchResultState, { itemIds, nextKey }: Page) {
  result.itemIds = withoutRepeats(result.itemIds, itemIds)
  result.nextKey = normalizeResultNextKey(nextKey)
  result.isEndOfSearch = result.nextKey === undefined
}

function takeFirstPage(result: SearchResultState, page: Page & { facetGroups: api.FacetGroup[] }) {
  result.searchedVersion = result.latestSearch?.version ?? result.criteriaVersion
  result.isSearchRequestFulfilledOnce = true
  result.facetGroups = page.facetGroups
  result.itemIds = []
  appendPage(result, page)
}

function takeSearchResponse(result: SearchResultState, response: api.SearchResponse) {
  takeFirstPage(result, response)
  result.prevSearchId = result.searchId
  result.searchId = response.searchId
  result.queryId = response.queryId
  result.initRequestTime = response.initRequestTime
  result.lastSearched = Math.floor(Date.now() / 1000)
  result.numTotalResults = response.numTotalResults
  result.components = response.components
  result.relatedSearchQueries = response.relatedSearchQueries
  result.meetupCarouselComponent = response.itemListComponents.find(
    ({ component }) => component?.meetupCarouselComponent,
  )
  result.paginationType = 'normal'
  result.relatedSearchItemIDs = []
  result.relatedSearchId = undefined
  result.nextRelatedRequest = undefined
  result.isEndOfRelatedSearch = false
}

function appendRelatedPage(result: SearchResultState, answer: api.RelatedSearchResponse) {
  result.paginationType = 'related'
  result.relatedSearchItemIDs = withoutRepeats(result.relatedSearchItemIDs, answer.searchResponse?.itemIds ?? [])
  result.relatedSearchId = answer.searchResponse?.searchId
  result.nextRelatedRequest = answer.nextRequest ?? undefined
  result.isEndOfRelatedSearch = !answer.hasNextResponse || !answer.nextRequest
}

function pageStarted(result: Result, { meta }: Action) {
  if (!result) return
  result.pageRequestId = meta.requestId
  result.isPaginating = true
  result.hasNextPageFailed = false
}

/** Answers whether the page still fits the held list. */
function pageEnded(result: Result, { meta }: Action): result is SearchResultState {
  if (!result || result.pageRequestId !== meta.requestId) return false
  result.isPaginating = false
  return true
}

function pageFailed(result: Result, action: Action) {
  if (pageEnded(result, action)) result.hasNextPageFailed = !action.meta.aborted
}

export function addPageCases(builder: ActionReducerMapBuilder<SearchState>) {
  builder
    .addCase(refreshSearchResult.pending, ({ results }, action) => searchStarted(results[action.meta.arg.id], action))
    .addCase(refreshSearchResult.rejected, ({ results }, action) => searchFailed(results[action.meta.arg.id], action))
    .addCase(refreshSearchResult.fulfilled, ({ results }, action) => {
      const result = results[action.meta.arg.id]
      if (searchEnded(result, action)) takeSearchResponse(result, action.payload)
    })
    .addCase(paginateSearchResult.pending, ({ results }, action) => pageStarted(results[action.meta.arg.id], action))
    .addCase(paginateSearchResult.rejected, ({ results }, action) => pageFailed(results[action.meta.arg.id], action))
    .addCase(paginateSearchResult.fulfilled, ({ results }, action) => {
      const result = results[action.meta.arg.id]
      if (!pageEnded(result, action)) return
      if (action.payload instanceof api.SearchResponse) appendPage(result, action.payload)
      else appendRelatedPage(result, action.payload)
    })
    .addCase(getSearchResult.fulfilled, ({ results }, { meta, payload }) => {
      const result = results[meta.arg.searchId ?? '']
      if (!result || !payload.criteria || payload.appliedFilters.length === 0) return
      // Otherwise the answer would undo what the user has chosen since.
      if (!isCriteriaIdentical(result.criteria, meta.arg.request.criteria)) return
      result.appliedFilters = payload.appliedFilters
      result.criteria = payload.criteria
      result.criteriaChangeFromServer = true
    })
}

/** The items of followed sellers come from a call of their own, and page and filter like a search. */
export function addFollowingCases(builder: ActionReducerMapBuilder<SearchState>) {
  builder
    .addCase(getFollowingItems.pending, ({ results }, action) => {
      const { searchId = '', startKey } = action.meta.arg ?? {}
      const started = startKey ? pageStarted : searchStarted
      started(results[searchId], action)
    })
    .addCase(getFollowingItems.rejected, ({ results }, action) => {
      const { searchId = '', startKey } = action.meta.arg ?? {}
      const failed = startKey ? pageFailed : searchFailed
      failed(results[searchId], action)
    })
    .addCase(getFollowingItems.fulfilled, ({ results }, action) => {
      const { searchId = '', startKey } = action.meta.arg ?? {}
      const result = results[searchId]
      if (startKey) {
        if (pageEnded(result, action)) appendPage(result, action.payload)
      } else if (searchEnded(result, action)) {
        takeFirstPage(result, action.payload)
        if (result.searchedVersion !== result.criteriaVersion) return
        result.criteria = action.payload.criteria ?? result.criteria ?? new api.SearchCriteria()
      }
    })
}
