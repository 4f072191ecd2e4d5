/*
 * Holds the two loading operations of the featured page: one for the page itself and one for its
 * search grid. Both dispatch endpoint requests and leave the results to the store. The grid
 * operation also looks at the store first and declines to start while the page or another part of
 * the grid is loading.
 */
import { getFeaturedPage } from '@/core/api/endpoints/featuredPage'
import { getSearchResult } from '@/core/api/endpoints/search'
import { createAsyncThunk, type Operation } from '@/core/store/createAsyncThunk'
import { isLoading } from '@/core/store/loadable'
import { api } from '@/schema/api'
import { featured_page_view } from './featuredPageEvents'

/**
 * The unwrap call throws if the request failed, so the view event is sent only for a page that did
 * arrive, and this operation is rejected as well. A page without a layout is tracked with an empty
 * list of components.
 */
export const viewFeaturedPage = createAsyncThunk('featured_page/viewFeaturedPage', async (id: string, { dispatch }) => {
  const { layout } = await dispatch(getFeaturedPage({ id })).unwrap()
  dispatch(
    featured_page_view.trackThunk({ id, componentIds: layout?.components.map((component) => component.id) ?? [] }),
  )
})

/**
 * Leaving out nextKey asks for the first page. Null criteria mean there is nothing to search for,
 * and the request is skipped.
 */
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
    // Returning false cancels before any request goes out. Either status blocks both kinds of
    // load: with status "idle" and nextPageStatus "loading", a new first page is refused too. An
    // entry without a grid leaves both undefined, which does not block.
    condition: ({ featuredPageId, criteria }, { getState }) => {
      const entry = getState().featuredPage.featured[featuredPageId]
      const { status, nextPageStatus } = entry?.searchResult ?? {}
      return criteria !== null && !isLoading(entry) && status !== 'loading' && nextPageStatus !== 'loading'
    },
  },
)
