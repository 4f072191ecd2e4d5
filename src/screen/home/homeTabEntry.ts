import { type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import type { PagedList } from '@/core/store/pagedList'
import type { api } from '@/schema/api'
import { aggregateFavoriteIfNeed, appendPage, type HomePage, toHomePage } from './homePage'

/** The page of one tab and the state of its loads. */
export type HomeTabEntry = Loadable<HomePage> &
  Pick<PagedList<never>, 'nextPageStatus'> & {
    /** The user has changed elsewhere what the page tells of them, so the next focus loads it again. */
    isOutOfDate?: boolean
  }

type Action = { meta: { requestId: string; aborted?: boolean } }
type Answer = Action & { payload: api.HomeResponse }

export const emptyTabEntry = (): HomeTabEntry => ({ status: 'idle', nextPageStatus: 'idle' })

/** Here and below, `start` is the key of a further page; a first load has none. */
export function homePageRequested(entry: HomeTabEntry, action: Action, start?: string) {
  if (start) {
    entry.nextPageStatus = 'loading'
  } else {
    entry.isOutOfDate = false
    loadRequested(entry, action)
  }
}

export function homePageArrived(entry: HomeTabEntry, action: Answer, start?: string) {
  if (start) {
    entry.nextPageStatus = 'idle'
    if (entry.data?.next === start) entry.data = appendPage(entry.data, action.payload)
    return
  }
  const page = toHomePage(aggregateFavoriteIfNeed(action.payload), action.meta.requestId)
  if (loadArrived(entry, action, page) && entry.nextPageStatus === 'failed') entry.nextPageStatus = 'idle'
}

export function homePageFailed(entry: HomeTabEntry, action: Action & { payload: unknown }, start?: string) {
  if (!start) {
    entry.isOutOfDate = true
    return loadFailed(entry, action)
  }
  const outcome = action.meta.aborted ? 'idle' : 'failed'
  entry.nextPageStatus = entry.data?.next === start ? outcome : 'idle'
}
