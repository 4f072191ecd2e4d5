import { normalizeResultNextKey } from '@/core/api/normalizeResultNextKey'
import { uniqBy } from '@/util/lists'
import { type Failure, failureOf, isLoading, type LoadStatus } from './loadable'

/**
 * A list that a slice fills page by page, with `pageRequested`, `pageArrived` and `pageFailed` in the three cases of
 * its operation. It follows one request at a time: the newest first load, or a further page that fits.
 */
export type PagedList<Row, Key extends PageKey = string> = {
  rows: Row[]
  /** Of the first page. A failed refresh keeps the rows. */
  status: LoadStatus
  failure?: Failure
  nextPageStatus: 'idle' | 'loading' | 'failed'
  /** Absent at the end of the list. */
  nextKey?: Key
  requestId?: string
  /** Whether the first page that is under way joins the held pages instead of replacing them. */
  keepsPlace?: boolean
  /** What has been removed since the latest request left. */
  removedIds?: unknown[]
}

export type PageKey = string | number
type AnyList = PagedList<unknown, PageKey>
type PageAction = { meta: { requestId: string; aborted?: boolean; keepsPlace?: boolean } }

export const emptyPagedList = <Row, Key extends PageKey = string>(): PagedList<Row, Key> => ({
  rows: [],
  status: 'idle',
  nextPageStatus: 'idle',
})

export const canLoadNextPage = (list: AnyList) =>
  list.nextKey !== undefined && list.nextPageStatus !== 'loading' && !isLoading(list)

/** `key` is what the request names its page by; a first load has none. */
export function pageRequested(list: AnyList, { meta }: PageAction, key?: PageKey | null) {
  if (normalizeResultNextKey(key) === undefined) {
    const hasContent = list.rows.length > 0 || list.status === 'loaded' || list.status === 'refreshing'
    // A return must not undo a pull that it overtakes.
    list.keepsPlace = meta.keepsPlace && (list.keepsPlace || !isLoading(list))
    list.status = hasContent ? 'refreshing' : 'loading'
    list.failure = undefined
    list.nextPageStatus = 'idle'
    list.requestId = meta.requestId
    list.removedIds = undefined
  } else if (key === list.nextKey && !isLoading(list)) {
    list.nextPageStatus = 'loading'
    list.requestId = meta.requestId
    list.removedIds = undefined
  }
}

/** Answers whether the page counted, for slices that keep more of the answer. Rows that aren't ids need `idOf`. */
export function pageArrived<Row, Key extends PageKey>(
  list: PagedList<Row, Key> | undefined,
  { meta }: PageAction,
  page: { rows: readonly Row[]; nextKey?: Key | null },
  idOf: (row: Row) => unknown = (row) => row,
) {
  if (list?.requestId !== meta.requestId) return false
  const isFirstPage = isLoading(list)
  const answeredKey = normalizeResultNextKey(page.nextKey)
  // A page that names itself as the next one would be asked for without end.
  const nextKey = !isFirstPage && answeredKey === list.nextKey ? undefined : answeredKey
  const rows = page.rows.filter((row) => !list.removedIds?.includes(idOf(row)))
  const later = isFirstPage && list.keepsPlace && nextKey !== undefined ? rowsAfter(list.rows, rows, idOf) : []
  list.rows = uniqBy(idOf, isFirstPage ? [...rows, ...later] : [...list.rows, ...rows])
  if (later.length === 0) list.nextKey = nextKey
  list.status = 'loaded'
  list.nextPageStatus = 'idle'
  return true
}

/** Also from the answer that may be under way. `idOf` is the one that `pageArrived` is given. */
export function removeRows<Row>(
  list: PagedList<Row, PageKey>,
  isRemoved: (row: Row) => boolean,
  idOf: (row: Row) => unknown = (row) => row,
) {
  list.removedIds = [...(list.removedIds ?? []), ...list.rows.filter(isRemoved).map(idOf)]
  list.rows = list.rows.filter((row) => !isRemoved(row))
}

/** None where the fresh page doesn't run into the held rows: there would be a gap between them. */
function rowsAfter<Row>(held: Row[], fresh: readonly Row[], idOf: (row: Row) => unknown) {
  const last = fresh.at(-1)
  const seam = last === undefined ? -1 : held.findIndex((row) => idOf(row) === idOf(last))
  return seam < 0 ? [] : held.slice(seam + 1)
}

export function pageFailed(list: AnyList | undefined, { meta, payload }: PageAction & { payload?: unknown }) {
  if (list?.requestId !== meta.requestId) return
  if (!isLoading(list)) list.nextPageStatus = meta.aborted ? 'idle' : 'failed'
  else if (meta.aborted) list.status = list.status === 'refreshing' ? 'loaded' : 'idle'
  else {
    list.status = 'failed'
    list.failure = failureOf({ payload })
  }
}

const FACE_WITHOUT_ROWS = {
  idle: 'loading',
  loading: 'loading',
  refreshing: 'empty',
  loaded: 'empty',
  failed: 'failed',
} as const

/** Which of its four faces a list shows. */
export const faceOf = ({ rows, status }: { rows: readonly unknown[]; status: LoadStatus }) =>
  rows.length > 0 ? 'rows' : FACE_WITHOUT_ROWS[status]
