import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { api } from '@/schema/api'

/** Opens the search and then reports the tap; does neither without criteria. */
export function useOpenSearch(trackTap: () => void, how: 'push' | 'navigate' = 'push') {
  const navigation = useAppNavigation()
  return (criteria: api.SearchCriteria | null) => {
    if (!criteria) return
    navigation[how]('SearchResult', { criteria, searchType: api.TrackRequest.SearchType.SEARCH_FEATURED_PAGE })
    trackTap()
  }
}
