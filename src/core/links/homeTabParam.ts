/**
 * Maps the tab named in a home link to its route, ignoring case: 'Browse' gives 'Categories', and
 * an unknown tab gives 'ForYou'.
 */
const TOP_TABS = [
  ['localhome', 'LocalHome'],
  ['mylikes', 'MyLikes'],
  ['savedsearches', 'SavedSearches'],
  ['recentlyviewed', 'RecentlyViewed'],
  ['following', 'Following'],
  ['browse', 'Categories'],
  ['meetup', 'Meetup'],
  ['hashtags', 'FollowingHashtags'],
] as const

export const matchTabParamToRouteName = (tab: string) =>
  TOP_TABS.find(([param]) => param === tab.toLowerCase())?.[1] ?? 'ForYou'
