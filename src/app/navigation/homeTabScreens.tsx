import { api } from '@/schema/api'
import { HomeBroseCategories } from '@/screen/categories/HomeBroseCategories'
import { HistoryScreen } from '@/screen/history/HistoryScreen'
import type { HomeTabScreens } from '@/screen/home/shownTabs'
import { NotBuiltScreen } from './NotBuiltScreen'

const { HomeTab } = api

/** The top tabs of Home that other features draw. Each gets the route parameter `focusSearchBar`. */
export const homeTabScreens: HomeTabScreens = {
  [HomeTab.MY_LIKES]: NotBuiltScreen,

  [HomeTab.SAVED_SEARCH]: NotBuiltScreen,

  [HomeTab.RECENTLY_VIEWED]: HistoryScreen,
  [HomeTab.CATEGORIES]: HomeBroseCategories,

  [HomeTab.FOLLOWING]: NotBuiltScreen,
  [HomeTab.MEETUP]: NotBuiltScreen,
  [HomeTab.HASHTAGS]: NotBuiltScreen,
}
