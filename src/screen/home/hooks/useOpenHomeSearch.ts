/*
 * Returns a function that pushes a new search result screen; `null` opens it with empty criteria.
 */
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { api } from '@/schema/api'

export function useOpenHomeSearch() {
  const navigation = useAppNavigation()
  return (criteria: api.SearchCriteria | null) =>
    navigation.push('SearchResult', {
      criteria: criteria ?? new api.SearchCriteria(),
      searchType: api.TrackRequest.SearchType.SEARCH_HOME,
    })
}
