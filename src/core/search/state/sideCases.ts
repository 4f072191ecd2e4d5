import type { ActionReducerMapBuilder } from '@reduxjs/toolkit'
import { getSearchHashtags } from '@/core/api/endpoints/search'
import { emptyPagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import { t } from '@/locales/i18n'
import { api } from '@/schema/api'
import { fetchNewItems, fetchRelatedHashtags, refreshSearchResultTabs } from '../operations/searchOperations'
import type { SearchResultState, SearchState } from './searchState'

type Kind = keyof SearchResultState['sideRequestIds']
type Action = { meta: { requestId: string } }

function started({ results }: SearchState, id: string, kind: Kind, { meta }: Action) {
  const result = results[id]
  if (result) result.sideRequestIds[kind] = meta.requestId
}

/** The instance, if this is its latest request of that kind. */
function waitingFor({ results }: SearchState, id: string, kind: Kind, { meta }: Action) {
  const result = results[id]
  return result?.sideRequestIds[kind] === meta.requestId ? result : undefined
}

const hashtagsOf = ({ results }: SearchState, { searchId }: { searchId: string }) =>
  results[searchId]?.tabState.hashtag.contents

/** What an instance loads beside its items. */
export function addSideCases(builder: ActionReducerMapBuilder<SearchState>) {
  builder
    .addCase(refreshSearchResultTabs.pending, (state, action) => {
      started(state, action.meta.arg.id, 'tabs', action)
    })
    .addCase(refreshSearchResultTabs.fulfilled, (state, action) => {
      const result = waitingFor(state, action.meta.arg.id, 'tabs', action)
      if (!result) return
      result.tabs = action.payload.availableTabs
      result.initiallyFocusedTab = action.payload.appliedTab
    })
    .addCase(refreshSearchResultTabs.rejected, (state, action) => {
      const result = waitingFor(state, action.meta.arg.id, 'tabs', action)
      if (!result || result.tabs.length > 0) return
      // The items tab is what searches: without it the screen would stay blank.
      const tab = api.GetSearchContentResponse.SearchResultTab.SEARCH_RESULT_TAB_ITEMS
      result.tabs = [new api.GetSearchContentResponse.SearchResultTabContent({ tab, displayLabel: t('search:items') })]
      result.initiallyFocusedTab = tab
    })
    .addCase(getSearchHashtags.pending, ({ results }, action) => {
      const { searchId, keyword } = action.meta.arg
      const tabState = results[searchId]?.tabState
      if (!tabState) return
      if (tabState.hashtag.keyword !== keyword) tabState.hashtag = { keyword, contents: emptyPagedList() }
      pageRequested(tabState.hashtag.contents, action)
    })
    .addCase(getSearchHashtags.fulfilled, (state, action) => {
      pageArrived(hashtagsOf(state, action.meta.arg), action, { rows: action.payload.hashtags }, ({ name }) => name)
    })
    .addCase(getSearchHashtags.rejected, (state, action) => pageFailed(hashtagsOf(state, action.meta.arg), action))
    .addCase(fetchRelatedHashtags.fulfilled, ({ results }, { meta, payload }) => {
      const result = results[meta.arg.id]
      if (result?.criteria?.keyword === meta.arg.searchQuery) result.relatedHashtags = payload
    })
    .addCase(fetchNewItems.pending, (state, action) => {
      started(state, action.meta.arg, 'newItems', action)
    })
    .addCase(fetchNewItems.fulfilled, (state, action) => {
      const result = waitingFor(state, action.meta.arg, 'newItems', action)
      if (result) result.hasNewItems = action.payload.isNewItemExists
    })
}
