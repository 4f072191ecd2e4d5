/*
 * Gives the Following tab its search: a context with an id of its own, the facet groups and a
 * pageable item list. The id ties the instance, its items and the values read from it together.
 * When the filters have changed but the answer hasn't come, the list is replaced by an empty
 * loading one.
 */
import { useState } from 'react'
import { getFollowingItems } from '@/core/api/endpoints/me'
import { useSearchInstance, useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { useSearchItems } from '@/core/search/hooks/useSearchItems'
import { isOutdated } from '@/core/search/state/searchSelectors'
import { canLoadNextPage } from '@/core/store/pagedList'
import { randomUUID } from '@/platform/crypto'

const PAGE_SIZE = 50
const WAITING = { rows: [] as string[], status: 'loading' } as const

/** The items of followed sellers, kept in a search instance of the tab's own. */
export function useHomeFollowSearchState() {
  // The initializer runs once per mount, so the id stays the same across renders.
  const [searchContext] = useState(() => ({ id: `${randomUUID()}-following-item-tab` }))
  const { id } = searchContext
  const query = { searchId: id, limit: PAGE_SIZE }
  useSearchInstance(id)
  const items = useSearchItems(id, {
    search: ({ criteria }) => getFollowingItems({ ...query, searchCriteria: criteria, isInitialLoad: !criteria }),
    nextPage: (result) =>
      canLoadNextPage(result.items) &&
      !isOutdated(result) &&
      getFollowingItems({ ...query, searchCriteria: result.criteria, startKey: result.items.nextKey }),
  })
  // Without a result yet the value is undefined and counts as not answered, so the first load
  // shows as waiting too.
  const answersChips = useSearchValue(id, (result) => !isOutdated(result)) ?? false

  return {
    searchContext,
    facetGroups: useSearchValue(id, ({ facetGroups }) => facetGroups) ?? [],
    // Items found for other filters would contradict the chips above them.
    list: answersChips || items.status === 'failed' ? items : { ...items, ...WAITING },
  }
}
