/*
 * Keeps the state of the Home tabs: which tabs there are, one loaded page per tab, the viewed
 * flags and the search suggestions. Answers of the home endpoints are passed to helpers that
 * update the entry of their tab, so the slice mainly decides which entry an action belongs to.
 * Actions from other parts of the app, such as a checkout or a read chat, only mark the first page
 * as out of date; they neither drop it nor load it again. The preference thunks fill in the flags.
 */
import { createSlice, isAnyOf, isFulfilled, type PayloadAction, type UnknownAction } from '@reduxjs/toolkit'
import { archiveChats, getChatMessages } from '@/core/api/endpoints/chat'
import { getHome, getHomeRecommendedItems, getTabs } from '@/core/api/endpoints/home'
import { getItemDetails } from '@/core/api/endpoints/item'
import { postReview } from '@/core/api/endpoints/review'
import { deleteSearchCondition, getSearchResult, postSearchCondition } from '@/core/api/endpoints/search'
import { cancelTransaction } from '@/core/api/endpoints/transaction'
import { completeCheckout } from '@/core/checkout/operations/executeOperations'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import {
  restoreForYouTabHasBeenViewed,
  restoreHomeTooltipHasBeenViewed,
  restoreLastHomeTab,
  restoreSellTabHasBeenViewed,
  sellTabHasBeenViewedCheck,
  updateForYouTabHasBeenViewed,
  updateHomeTooltipHasBeenViewed,
  updateLastHomeTab,
} from './homePreferences'
import { emptyTabEntry, type HomeTabEntry, homePageArrived, homePageFailed, homePageRequested } from './homeTabEntry'

const { NONE, BUY, FOR_YOU } = api.HomeTab
/** The first page comes under one of two names. */
const FIRST_TABS = [FOR_YOU, BUY] as const

type HomeState = {
  tabs: api.HomeTab[]
  /** Without data until the first answer: a reload keeps the tabs on screen. */
  apiTabs: Loadable<api.TabContent[]>
  /**
   * A tab has no entry until a load first touches it; readers go through selectHomeTabEntry, which
   * covers that gap.
   */
  state: Partial<Record<api.HomeTab, HomeTabEntry>>
  homeTabState: {
    currentVisibleHomeTab: api.HomeTab
    forYouTabHasBeenViewed: boolean
    /** The app's start has asked for the tabs and the first page, and the screen has not come up yet. */
    isLoadedAhead: boolean
  }
  lastHomeTab?: string
  /** Both flags have no value until they are restored. */
  sellTabHasBeenViewed?: boolean
  homeTooltipHasBeenViewed?: boolean
  searchSuggestState: { active: boolean; keyword: string }
}

const initialState: HomeState = {
  tabs: [],
  apiTabs: emptyLoadable(),
  state: {},
  homeTabState: {
    currentVisibleHomeTab: NONE,
    forYouTabHasBeenViewed: false,
    isLoadedAhead: false,
  },
  searchSuggestState: { active: false, keyword: '' },
}

/**
 * Changes the state it is given, so it belongs inside a reducer. The entry is created by whichever
 * action of a load comes first, and later actions for that tab find the same one.
 */
function entryOf({ state }: HomeState, tab: api.HomeTab) {
  state[tab] ??= emptyTabEntry()
  return state[tab]
}

const isOwnStep = isAnyOf(
  completeCheckout,
  isFulfilled(cancelTransaction, postReview, getChatMessages, archiveChats, deleteSearchCondition),
)

/**
 * False for a page that has no data or no cards yet.
 */
const countsPriceDrops = ({ data }: HomeTabEntry) =>
  !!data?.contents?.cardContents?.cards.some(({ type }) => type === api.HomeCardContent.Type.PRICE_DROPS)

/** The first page counts open orders, unread chats and new finds of saved searches. */
const changesHub = (action: UnknownAction) =>
  isOwnStep(action) ||
  (postSearchCondition.fulfilled.match(action) && action.meta.arg.undoingRemoval) ||
  (getSearchResult.fulfilled.match(action) && action.meta.arg.request.conditionId > 0)

export const homeSlice = createSlice({
  name: 'home',
  initialState,
  reducers: {
    updateSearchSuggestState(
      { searchSuggestState: suggest },
      { payload }: PayloadAction<{ isActive?: boolean; keyword?: string }>,
    ) {
      // A field left out of the payload keeps its value: { isActive: false } closes the
      // suggestions but keeps the keyword. Since ?? replaces only null and undefined, false and an
      // empty keyword are taken over.
      suggest.active = payload.isActive ?? suggest.active
      suggest.keyword = payload.keyword ?? suggest.keyword
    },
    setCurrentHomeTab({ homeTabState }, { payload }: PayloadAction<api.HomeTab>) {
      homeTabState.currentVisibleHomeTab = payload
    },
    setIsLoadedAhead({ homeTabState }, { payload }: PayloadAction<boolean>) {
      homeTabState.isLoadedAhead = payload
    },
    /** A sign-in empties no slice, but what a visitor was shown is not what the user shall see. */
    startHomeAnew(state) {
      // Takes the tabs back to having no data, which differs from the empty list that a failed
      // load leaves.
      state.apiTabs = emptyLoadable()
      // Both names are cleared, because the page may have come under either. Pages of other tabs
      // stay.
      for (const tab of FIRST_TABS) delete state.state[tab]
    },
  },
  // The builder wants its cases before its matchers, and an action that fits both runs through
  // both. So completeCheckout first resets the search suggestions and then marks the first page
  // through changesHub.
  extraReducers(builder) {
    builder
      // After a purchase, the search bar no longer holds the search that led to it.
      .addCase(completeCheckout, (state) => {
        state.searchSuggestState = initialState.searchSuggestState
      })
      .addCase(getTabs.pending, ({ apiTabs }, action) => loadRequested(apiTabs, action))
      .addCase(getTabs.fulfilled, ({ apiTabs }, action) => void loadArrived(apiTabs, action, action.payload.tabs))
      .addCase(getTabs.rejected, ({ apiTabs }, action) => {
        loadFailed(apiTabs, action)
        // "For you" then stands alone, also while the next try runs.
        if (apiTabs.status === 'failed') apiTabs.data ??= []
      })
      .addCase(getHome.pending, (state, action) => homePageRequested(entryOf(state, action.meta.arg.tab), action))
      .addCase(getHome.fulfilled, (state, action) => homePageArrived(entryOf(state, action.meta.arg.tab), action))
      .addCase(getHome.rejected, (state, action) => homePageFailed(entryOf(state, action.meta.arg.tab), action))
      .addCase(getHomeRecommendedItems.pending, (state, action) => {
        // The request's argument has no tab, so further pages belong to the FOR_YOU entry. `start`
        // goes along in all three steps, so that a page continuing a list since replaced can be
        // recognised and dropped.
        homePageRequested(entryOf(state, FOR_YOU), action, action.meta.arg?.start)
      })
      .addCase(getHomeRecommendedItems.fulfilled, (state, action) => {
        homePageArrived(entryOf(state, FOR_YOU), action, action.meta.arg?.start)
      })
      .addCase(getHomeRecommendedItems.rejected, (state, action) => {
        homePageFailed(entryOf(state, FOR_YOU), action, action.meta.arg?.start)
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
      .addCase(restoreForYouTabHasBeenViewed.fulfilled, ({ homeTabState }, { payload }) => {
        homeTabState.forYouTabHasBeenViewed = payload
      })
      .addCase(updateForYouTabHasBeenViewed.fulfilled, ({ homeTabState }) => {
        homeTabState.forYouTabHasBeenViewed = true
      })
      // A price drop counts until its item is looked at. Other items leave Home alone: a reload costs its later pages.
      .addCase(getItemDetails.fulfilled, ({ state }, { payload: { contents } }) => {
        if (!contents?.itemPriceCTAContents.some(({ liked }) => liked)) return
        // Only pages that show a price drop card are marked. A tab without an entry is skipped, so
        // no empty entry is created.
        for (const tab of FIRST_TABS) if (state[tab] && countsPriceDrops(state[tab])) state[tab].isOutOfDate = true
      })
      .addMatcher(isFulfilled(restoreLastHomeTab, updateLastHomeTab), (state, { payload }) => {
        // Both thunks return an object with `tab`, so restoring and updating can share this step.
        state.lastHomeTab = payload.tab
      })
      .addMatcher(changesHub, ({ state }) => {
        // Sets a mark on pages already held and starts no request; the next successful load clears
        // it.
        for (const tab of FIRST_TABS) if (state[tab]) state[tab].isOutOfDate = true
      })
  },
})

export const { updateSearchSuggestState, setCurrentHomeTab, setIsLoadedAhead, startHomeAnew } = homeSlice.actions

/**
 * One shared object, so that the selector returns the same reference on each call for a tab
 * without an entry. A new object each time would look like a change to subscribed components.
 */
const NEVER_LOADED = emptyTabEntry()

export const selectHomeTabEntry = (state: AppState, tab: api.HomeTab) => state.home.state[tab] ?? NEVER_LOADED

/**
 * The comparison with false is deliberate: until the flag is restored it is undefined, and the
 * tooltip must not flash up for a user who has seen it. It also needs a signed-in user.
 */
export const selectShowsSellTooltip = (state: AppState) =>
  state.home.homeTooltipHasBeenViewed === false && state.auth.currentUserID !== undefined
