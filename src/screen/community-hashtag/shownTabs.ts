import { screenTitle } from '@/core/navigation/screenTitle'
import { api } from '@/schema/api'
import { uniqBy } from '@/util/lists'
import { COMMUNITY_HASHTAG_TAB_COMMENTS, COMMUNITY_HASHTAG_TAB_ITEMS, type CommunityTabName } from './routes'

const ROUTE_OF_TYPE: Partial<Record<api.HashtagTabContent.Type, CommunityTabName>> = {
  [api.HashtagTabContent.Type.Comments]: COMMUNITY_HASHTAG_TAB_COMMENTS,
  [api.HashtagTabContent.Type.Items]: COMMUNITY_HASHTAG_TAB_ITEMS,
}

/** A navigator needs at least one route, and none twice. */
export function shownTabs(tabs: api.HashtagTabContent[]): { name: CommunityTabName; title?: string }[] {
  const known = uniqBy(({ tabType }) => tabType, tabs).flatMap(({ tabType, displayLabel }) => {
    const name = ROUTE_OF_TYPE[tabType]
    return name ? [{ name, title: displayLabel?.string ?? '' }] : []
  })
  return known.length > 0
    ? known
    : [{ name: COMMUNITY_HASHTAG_TAB_ITEMS, title: screenTitle(COMMUNITY_HASHTAG_TAB_ITEMS) }]
}
