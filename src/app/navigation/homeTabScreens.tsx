import { api } from '@/schema/api'
import type { HomeTabScreens } from '@/screen/home/shownTabs'
import { NotBuiltScreen } from './NotBuiltScreen'

const { HomeTab } = api

/** The top tabs of Home that other features draw. Each gets the route parameter `focusSearchBar`. */
export const homeTabScreens: HomeTabScreens = {
  [HomeTab.MY_LIKES]: NotBuiltScreen,

  [HomeTab.SAVED_SEARCH]: NotBuiltScreen,

  [HomeTab.RECENTLY_VIEWED]: NotBuiltScreen,
  [HomeTab.CATEGORIES]: NotBuiltScreen,

  [HomeTab.FOLLOWING]: NotBuiltScreen,
  [HomeTab.MEETUP]: NotBuiltScreen,
  [HomeTab.HASHTAGS]: NotBuiltScreen,
}
