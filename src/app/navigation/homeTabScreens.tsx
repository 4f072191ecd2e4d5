import { api } from '@/schema/api'
import { HomeBroseCategories } from '@/screen/categories/HomeBroseCategories'
import { HomeFollowingHashtagsTab } from '@/screen/following-hashtags/HomeFollowingHashtagsTab'
import { HistoryScreen } from '@/screen/history/HistoryScreen'
import { HomeFollowing } from '@/screen/home/following/HomeFollowing'
import { HomeMeetup } from '@/screen/home/meetup/HomeMeetup'
import type { HomeTabScreens } from '@/screen/home/shownTabs'
import { MyLikesTab } from '@/screen/likes/MyLikesTab'
import { SavedSearchesTab } from '@/screen/saved-searches/SavedSearchesTab'

const { HomeTab } = api

/**
 * The top tabs of Home that other features draw. Each gets the route parameter `focusSearchBar`.
 * Wrapped, so that a tab's code first runs at its first visit.
 */
export const homeTabScreens: HomeTabScreens = {
  [HomeTab.MY_LIKES]: () => <MyLikesTab origin="home" />,
  [HomeTab.SAVED_SEARCH]: () => <SavedSearchesTab origin="home" />,
  [HomeTab.RECENTLY_VIEWED]: () => <HistoryScreen />,
  [HomeTab.CATEGORIES]: () => <HomeBroseCategories />,
  [HomeTab.FOLLOWING]: () => <HomeFollowing />,
  [HomeTab.MEETUP]: () => <HomeMeetup />,
  [HomeTab.HASHTAGS]: () => <HomeFollowingHashtagsTab />,
}
