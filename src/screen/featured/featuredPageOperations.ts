import { getSearchResult } from '@/core/api/endpoints/search'
import { createAsyncThunk, type Operation } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'

type GridPage = {
  featuredPageId: string
  criteria: api.SearchCriteria | null
  nextKey?: string
  initRequestTime?: number
}

export const fetchSearchAllList: Operation<api.SearchResponse, GridPage> = createAsyncThunk(
  'featured_page/fetchSearchAllList',
  ({ criteria, nextKey, initRequestTime }: GridPage, { dispatch }) =>
    dispatch(getSearchResult({ request: new api.SearchRequest({ criteria, startKey: nextKey, initRequestTime }) })),
  {
    condition: ({ featuredPageId, criteria }, { getState }) => {
      const entry = getState().featuredPage.featured[featuredPageId]
      const { status, nextPageStatus } = entry?.searchResult ?? {}
      return criteria !== null && !entry?.isFetching && status !== 'loading' && nextPageStatus !== 'loading'
    },
  },
)
