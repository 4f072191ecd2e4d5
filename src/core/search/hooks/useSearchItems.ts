import type { ErrorHandler } from '@/core/api/errorResult'
import { logOnError } from '@/core/api/logOnError'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { type AppThunk, useAppStore } from '@/core/store/hooks'
import { emptyPagedList } from '@/core/store/pagedList'
import type { PendingOperation } from '@/core/store/types'
import { useAbortingDispatch } from '@/core/store/useAbortingDispatch'
import { useSeekingStatus } from '@/core/ui/list/useSeekingStatus'
import { useBusyAction } from '@/util/useBusyAction'
import { paginateSearchResult } from '../operations/searchOperations'
import { selectSearchResult } from '../state/searchSelectors'
import { RELATED_ITEMS_KEY, type SearchResultState } from '../state/searchState'
import { useSearchOnChange, useSearchValue } from './useSearchInstance'

type Ask = (result: SearchResultState) => AppThunk<PendingOperation> | false | undefined

type Options = {
  /** For the first page. Nothing while there is nothing to ask for. */
  search: Ask
  nextPage?: Ask
  /** While there are items; without any, the list itself shows the failure. */
  onError?: ErrorHandler
}

const NOT_STARTED = emptyPagedList<string>()

/** An instance's items for a list: searched anew with each change of the criteria, then page by page. */
export function useSearchItems(
  id: string,
  { search, nextPage = () => paginateSearchResult({ id }), onError }: Options,
) {
  const store = useAppStore()
  const dispatch = useAbortingDispatch()
  const showToastOnError = useShowToastOnError()
  const pull = useBusyAction()
  const items = useSearchValue(id, ({ items }) => items) ?? NOT_STARTED
  const { rows, failure, nextPageStatus } = items

  const read = () => selectSearchResult(store.getState(), id)

  async function ask(operationFor: Ask, handler?: ErrorHandler) {
    const result = read()
    const operation = result && operationFor(result)
    if (operation) await dispatch(operation, handler)
  }

  const load = () =>
    ask(search, (failure) => {
      const tell = read()?.items.rows.length ? (onError ?? showToastOnError()) : logOnError
      tell(failure)
    })

  useSearchOnChange(id, load)

  const loadMore = () => void ask(nextPage)
  // After the end only related items would come.
  const nextKey = items.nextKey === RELATED_ITEMS_KEY ? undefined : items.nextKey

  return {
    rows,
    status: useSeekingStatus({ ...items, nextKey }, loadMore),
    failure,
    nextPageStatus,
    /** True only while a pull is being answered. */
    isRefreshing: pull.isBusy,
    refresh: () => void pull.run(load),
    loadMore,
  }
}
