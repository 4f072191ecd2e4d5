import { normalizeResultNextKey } from '@/core/api/normalizeResultNextKey'
import { uniqBy } from '@/util/lists'

/**
 * A list that a slice fills page by page, with `pageRequested`, `pageArrived` and `pageFailed` in the three cases of
 * its operation. It follows one request at a time: the newest first load, or a further page that fits.
 */
export type PagedList<Row, Key extends PageKey = string> = {
  rows: Row[]
  /** Of the first page. A failed refresh keeps the rows. */
  status: 'idle' | 'loading' | 'refreshing' | 'loaded' | 'failed'
  nextPageStatus: 'idle' | 'loading' | 'failed'
  /** Absent at the end of the list. */
  nextKey?: Key
  requestId?: string
}

type PageKey = string | number
type AnyList = PagedList<unknown, PageKey>
type PageAction = { meta: { requestId: string; aborted?: boolean } }

export const emptyPagedList = <Row, Key extends PageKey = string>(): PagedList<Row, Key> => ({
  rows: [],
  status: 'idle',
  nextPageStatus: 'idle',
})

const isLoadingFirstPage = ({ status }: AnyList) => status === 'loading' || status === 'refreshing'

export const canLoadNextPage = (list: AnyList) =>
  list.nextKey !== undefined && list.nextPageStatus !== 'loading' && !isLoadingFirstPage(list)

/** `key` is what the request names its page by; a first load has none. */
export function pageRequested(list: AnyList, { meta }: PageAction, key?: PageKey | null) {
  if (normalizeResultNextKey(key) === undefined) {
    const hasContent = list.rows.length > 0 || list.status === 'loaded' || list.status === 'refreshing'
    list.status = hasContent ? 'refreshing' : 'loading'
    list.nextPageStatus = 'idle'
    list.requestId = meta.requestId
  } else if (key === list.nextKey && !isLoadingFirstPage(list)) {
    list.nextPageStatus = 'loading'
    list.requestId = meta.requestId
  }
}

/** Answers whether the page counted, for slices that keep more of the answer. Rows that aren't ids need `idOf`. */
export function pageArrived<Row, Key extends PageKey>(
  list: PagedList<Row, Key>,
  { meta }: PageAction,
  page: { rows: readonly Row[]; nextKey?: Key | null },
  idOf: (row: Row) => unknown = (row) => row,
) {
  if (meta.requestId !== list.requestId) return false
  list.rows = uniqBy(idOf, isLoadingFirstPage(list) ? page.rows : [...list.rows, ...page.rows])
  list.nextKey = normalizeResultNextKey(page.nextKey)
  list.status = 'loaded'
  list.nextPageStatus = 'idle'
  return true
}

export function pageFailed(list: AnyList, { meta }: PageAction) {
  if (meta.requestId !== list.requestId) return
  if (!isLoadingFirstPage(list)) list.nextPageStatus = meta.aborted ? 'idle' : 'failed'
  else if (!meta.aborted) list.status = 'failed'
  else list.status = list.status === 'refreshing' ? 'loaded' : 'idle'
}

const FACE_WITHOUT_ROWS = {
  idle: 'loading',
  loading: 'loading',
  refreshing: 'empty',
  loaded: 'empty',
  failed: 'failed',
} as const

/** Which of its four faces a list shows. */
export const faceOf = (list: AnyList) => (list.rows.length > 0 ? 'rows' : FACE_WITHOUT_ROWS[list.status])
