import { api } from '../../src/schema/api.ts'
import { type Feature, route } from '../frame/routing.ts'
import { suggestSearches } from './suggestSearches.ts'

const MAX_SUGGESTIONS = 30

export const suggestionsFeature: Feature = {
  routes: [
    route('GET /v1/suggest/searches', api.SuggestSearchesResponse, ({ db, query }) => {
      const limit = Math.min(Number(query.get('limit')) || MAX_SUGGESTIONS, MAX_SUGGESTIONS)
      return { suggestedSearches: suggestSearches(db, query.get('keyword') ?? '', limit).map(toSuggestedSearch) }
    }),
  ],
}

function toSuggestedSearch({ keyword, itemCount }: { keyword: string; itemCount: number }) {
  const facet = new api.SearchFacet({ title: keyword, criteria: new api.SearchCriteria({ keyword }) })
  return new api.SuggestedSearch(
    keyword.startsWith('#')
      ? { hashtag: new api.SuggestedHashtag({ hashtag: keyword.slice(1), itemCount, facet }) }
      : { keyword: new api.SuggestedKeyword({ keyword, itemCount, facet }) },
  )
}
