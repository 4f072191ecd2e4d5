import { api } from '@/schema/api'

export type SearchResultParams = {
  criteria: api.SearchCriteria
  searchType: api.TrackRequest.SearchType
  /** The saved search that opened the screen. */
  searchConditionId?: number
  prevNumberRows?: number
  inputFocused?: boolean
}

type TabParams = {
  searchId: string
  searchType: api.TrackRequest.SearchType
  prevNumberRows?: number
  /** Where something else than one button floats over the rows. */
  bottomSpace?: number
}

declare module '@/core/navigation/routes' {
  interface Routes {
    SearchResult: SearchResultParams
    MultiTabSearchResult: SearchResultParams
    ItemResults: TabParams
    HashtagResults: TabParams
  }
}

const { SEARCH_SAVE, SEARCH_RESULT_EMBEDDED_SEE_ALL } = api.TrackRequest.SearchType

export const isSavedSearchRoute = (searchType: api.TrackRequest.SearchType) =>
  searchType === SEARCH_SAVE || searchType === SEARCH_RESULT_EMBEDDED_SEE_ALL
