/*
 * Builds the home screen's tabs for one viewer from a fixed table. Tabs that need a user are
 * dropped for a signed-out viewer, and the rest keep the table's order and may carry a news flag.
 */
import { api } from '../../src/schema/api.ts'
import type { Viewer } from '../frame/routing.ts'
import { hasUnseenHashtagItems } from '../hashtags/hashtagFollows.ts'
import { hasUnseenSavedSearchItems } from '../search/savedSearches.ts'

const { HomeTab } = api

type Tab = { tab: api.HomeTab; label: string; needsUser?: boolean; hasNews?: (viewer: Viewer) => boolean }

const TABS: Tab[] = [
  { tab: HomeTab.FOR_YOU, label: 'For you' },
  { tab: HomeTab.MY_LIKES, label: 'Liked items', needsUser: true },
  {
    tab: HomeTab.SAVED_SEARCH,
    label: 'Saved searches',
    needsUser: true,
    hasNews: ({ db, userId }) => hasUnseenSavedSearchItems(db, userId),
  },
  { tab: HomeTab.RECENTLY_VIEWED, label: 'Recently viewed', needsUser: true },
  { tab: HomeTab.FOLLOWING, label: 'Following', needsUser: true },
  { tab: HomeTab.CATEGORIES, label: 'Categories' },
  { tab: HomeTab.MEETUP, label: 'Meetup' },
  {
    tab: HomeTab.HASHTAGS,
    label: 'Hashtags',
    needsUser: true,
    hasNews: ({ db, userId }) => hasUnseenHashtagItems(db, userId),
  },
]

/**
 * The filter runs before the map, so the news checks, which look things up by userId, run for
 * signed-in viewers alone. A tab without a check passes undefined as its flag.
 */
export const tabsFor = (viewer: Viewer) =>
  TABS.filter(({ needsUser }) => !needsUser || viewer.userId !== undefined).map(
    ({ tab, label, hasNews }) => new api.TabContent({ tab, label, showNotification: hasNews?.(viewer) }),
  )
