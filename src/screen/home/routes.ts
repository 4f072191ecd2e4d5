import type { NestedScreen } from '@/core/navigation/routes'
import { api } from '@/schema/api'

const { HomeTab } = api

const ROUTE_OF_TAB = {
  [HomeTab.BUY]: 'ForYou',
  [HomeTab.FOR_YOU]: 'ForYou',
  [HomeTab.LOCAL]: 'LocalHome',
  [HomeTab.MY_LIKES]: 'MyLikes',
  [HomeTab.SAVED_SEARCH]: 'SavedSearches',
  [HomeTab.RECENTLY_VIEWED]: 'RecentlyViewed',
  [HomeTab.FOLLOWING]: 'Following',
  [HomeTab.CATEGORIES]: 'Categories',
  [HomeTab.MEETUP]: 'Meetup',
  [HomeTab.HASHTAGS]: 'FollowingHashtags',
} as const

export type TopTabName = (typeof ROUTE_OF_TAB)[keyof typeof ROUTE_OF_TAB]
/** `openedAt`: by a link. */
export type TopTabParams = { focusSearchBar?: () => void; openedAt?: number } | undefined

export function matchTabToRouteName(tab: api.HomeTab) {
  const routes: Partial<Record<api.HomeTab, TopTabName>> = ROUTE_OF_TAB
  return routes[tab]
}

declare module '@/core/navigation/routes' {
  interface Routes extends Record<TopTabName, TopTabParams> {
    Home: NestedScreen | undefined
    Sell: { modal?: 'save_list_later_dialog' } | undefined
  }
}
