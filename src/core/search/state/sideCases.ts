import type { ActionReducerMapBuilder } from '@reduxjs/toolkit'
import { getSearchHashtags } from '@/core/api/endpoints/search'
import { t } from '@/locales/i18n'
import { api } from '@/schema/api'
import { fetchNewItems, fetchRelatedHashtags, refreshSearchResultTabs } from '../operations/searchOperations'
import type { SearchResultState, SearchState } from './searchState'

type Kind = keyof SearchResultState['sideRequestIds']
type Action = { meta: { requestId: string } }

function started({ results }: SearchState, id: string, kind: Kind, { meta }: Action) {
  const result = results[id]
  if (result) result.sideRequestIds[kind] = meta.requestId
  return result
}

/** The instance, if this is its latest request of that kind. */
function waitingFor({ results }: SearchState, id: string, kind: Kind, { meta }: Action) {
  const result = results[id]
  return result?.sideRequestIds[kind] === meta.requestId ? result : undefined
}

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
    .addCase(getSearchHashtags.pending, (state, action) => {
      const result = started(state, action.meta.arg.searchId, 'hashtags', action)
      if (result) result.tabState.hashtag.isHashtagTabFetching = true
    })
    .addCase(getSearchHashtags.fulfilled, (state, action) => {
      const result = waitingFor(state, action.meta.arg.searchId, 'hashtags', action)
      if (!result) return
      result.tabState.hashtag.isHashtagTabFetching = false
      if (result.criteria?.keyword === action.meta.arg.keyword)
        result.tabState.hashtag.contents = action.payload.hashtags
    })
    .addCase(getSearchHashtags.rejected, (state, action) => {
      const result = waitingFor(state, action.meta.arg.searchId, 'hashtags', action)
      if (result) result.tabState.hashtag.isHashtagTabFetching = false
    })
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
