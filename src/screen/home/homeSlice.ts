import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import {
  restoreHomeTooltipHasBeenViewed,
  restoreSellTabHasBeenViewed,
  sellTabHasBeenViewedCheck,
  updateHomeTooltipHasBeenViewed,
  updateLastHomeTab,
} from './homePreferences'

type HomeState = {
  lastHomeTab?: string
  /** Both flags have no value until they are restored. */
  sellTabHasBeenViewed?: boolean
  homeTooltipHasBeenViewed?: boolean
  searchSuggestState: { active: boolean; keyword: string }
}

const initialState: HomeState = { searchSuggestState: { active: false, keyword: '' } }

export const homeSlice = createSlice({
  name: 'home',
  initialState,
  reducers: {
    updateSearchSuggestState(
      { searchSuggestState: suggest },
      { payload }: PayloadAction<{ isActive?: boolean; keyword?: string }>,
    ) {
      suggest.active = payload.isActive ?? suggest.active
      suggest.keyword = payload.keyword ?? suggest.keyword
    },
  },
  extraReducers(builder) {
    builder
      .addCase(updateLastHomeTab.fulfilled, (state, { payload }) => {
        state.lastHomeTab = payload.tab
      })
      .addCase(restoreSellTabHasBeenViewed.fulfilled, (state, { payload }) => {
        state.sellTabHasBeenViewed = payload
      })
      .addCase(sellTabHasBeenViewedCheck.fulfilled, (state) => {
        state.sellTabHasBeenViewed = true
      })
      .addCase(restoreHomeTooltipHasBeenViewed.fulfilled, (state, { payload }) => {
        state.homeTooltipHasBeenViewed = payload
      })
      .addCase(updateHomeTooltipHasBeenViewed.fulfilled, (state) => {
        state.homeTooltipHasBeenViewed = true
      })
  },
})

export const { updateSearchSuggestState } = homeSlice.actions
