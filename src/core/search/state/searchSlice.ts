import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { api } from '@/schema/api'
import { addRecentSearch, fetchRecentSearches, removeRecentSearch } from '../operations/recentSearchOperations'
import { getLocalAvailablePartners } from '../operations/searchOperations'
import { restoreSavedSearchPromptHasBeenViewed, setSavedSearchPromptAsViewed } from '../operations/searchPreferences'
import { filterReducers } from './filterReducers'
import { addFollowingCases, addPageCases } from './pageCases'
import { addSavedSearchCases, moveToFrontWhenUsed } from './savedSearchCases'
import { initialSearchResult, initialSearchState } from './searchState'
import { addSideCases } from './sideCases'

type For<Fields> = PayloadAction<{ id: string } & Fields>

export const searchSlice = createSlice({
  name: 'search',
  initialState: initialSearchState,
  reducers: {
    ...filterReducers,
    start({ results }, { payload: id }: PayloadAction<string>) {
      results[id] = initialSearchResult()
    },
    deleteResults({ results }, { payload: id }: PayloadAction<string>) {
      delete results[id]
    },
    /** Asks for a new search, also with equal criteria. */
    updateCriteria({ results }, { payload }: For<{ criteria: api.SearchCriteria }>) {
      const result = results[payload.id]
      if (!result) return
      if (result.criteria?.keyword !== payload.criteria.keyword) result.relatedHashtags = undefined
      result.criteria = payload.criteria
      result.criteriaVersion++
      result.appliedFilters = []
    },
    updateSearchType({ results }, { payload }: For<{ searchType: api.TrackRequest.SearchType }>) {
      const result = results[payload.id]
      if (result) result.searchType = payload.searchType
    },
    updateSearchConditionId({ results }, { payload }: For<{ searchConditionId?: number }>) {
      const result = results[payload.id]
      if (result) result.searchConditionId = payload.searchConditionId
    },
    moveSavedSearchOnPress({ savedSearches }, { payload }: PayloadAction<{ id: number }>) {
      moveToFrontWhenUsed(savedSearches, payload.id)
    },
  },
  extraReducers(builder) {
    builder
      .addCase(getLocalAvailablePartners.fulfilled, (state, { payload }) => {
        state.isLocalAvailable = payload
      })
      .addCase(restoreSavedSearchPromptHasBeenViewed.fulfilled, (state, { payload: hasBeenViewed }) => {
        state.shouldShowSavedSearchPrompt = !hasBeenViewed
      })
      .addCase(setSavedSearchPromptAsViewed.fulfilled, (state) => {
        state.shouldShowSavedSearchPrompt = false
      })
    for (const { fulfilled } of [addRecentSearch, fetchRecentSearches, removeRecentSearch]) {
      builder.addCase(fulfilled.type, (state, { payload }: PayloadAction<api.RecentSearches>) => {
        state.recentSearches = payload.criterias
      })
    }
    addPageCases(builder)
    addFollowingCases(builder)
    addSideCases(builder)
    addSavedSearchCases(builder)
  },
})

export const searchActions = searchSlice.actions
