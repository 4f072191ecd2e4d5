import { type AppThunk, useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { canLoadNextPage, emptyPagedList, type PagedList, type PageKey } from '@/core/store/pagedList'
import type { AppState, PendingOperation } from '@/core/store/types'
import { type LoadOptions, useFirstLoad } from './useFirstLoad'
import { useSeekingStatus } from './useSeekingStatus'

type Options<Row, Key extends PageKey> = LoadOptions & {
  /** May find nothing before the first load. */
  select: (state: AppState) => PagedList<Row, Key> | undefined
  /** Without a key: the first page. */
  load(key?: NoInfer<Key>): AppThunk<PendingOperation>
}

const NOT_LOADED = emptyPagedList<never, never>()

/** Loads a slice's list when its screen is shown and on each return. `PagedListView` draws what this gives. */
export function usePagedList<Row, Key extends PageKey>({ select, load, ...options }: Options<Row, Key>) {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const list: PagedList<Row, Key> = useAppSelector(select) ?? NOT_LOADED
  const { rows, status, failure, nextPageStatus } = list
  const firstLoad = useFirstLoad({ ...options, status, hasContent: rows.length > 0, load: () => load() })

  function loadMore() {
    // From the store: a list can report its end twice between two renders.
    const held = select(store.getState())
    if (held && canLoadNextPage(held)) dispatch(load(held.nextKey))
  }

  return { rows, status: useSeekingStatus(list, loadMore), failure, nextPageStatus, ...firstLoad, loadMore }
}
