import { api } from '@/schema/api'
import { HomeBroseCategories } from '@/screen/categories/HomeBroseCategories'
import { HistoryScreen } from '@/screen/history/HistoryScreen'
import type { HomeTabScreens } from '@/screen/home/shownTabs'
import { SavedSearchesTab } from '@/screen/saved-searches/SavedSearchesTab'
import { NotBuiltScreen } from './NotBuiltScreen'

const { HomeTab } = api

const HomeSavedSearches = () => <SavedSearchesTab origin="home" />

/** The top tabs of Home that other features draw. Each gets the route parameter `focusSearchBar`. */
export const homeTabScreens: HomeTabScreens = {
  [HomeTab.MY_LIKES]: NotBuiltScreen,

  [HomeTab.SAVED_SEARCH]: HomeSavedSearches,

  [HomeTab.RECENTLY_VIEWED]: HistoryScreen,
  [HomeTab.CATEGORIES]: HomeBroseCategories,

  [HomeTab.FOLLOWING]: NotBuiltScreen,
  [HomeTab.MEETUP]: NotBuiltScreen,
  [HomeTab.HASHTAGS]: NotBuiltScreen,
}
