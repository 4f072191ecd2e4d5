import { errorResultOf } from '@/core/api/errorResult'
import { isLatest } from '@/core/store/isLatest'
import type { api } from '@/schema/api'
import { aggregateFavoriteIfNeed, appendPage, type HomePage, toHomePage } from './homePage'

/** The page of one tab and the state of its loads. */
export type HomeTabEntry = {
  data?: HomePage
  /** The user has changed elsewhere what the page tells of them, so the next focus loads it again. */
  isOutOfDate?: boolean
  status: 'idle' | 'loading' | 'failed'
  /** Absent where the app as a whole answers the failure. */
  errorMessage?: string
  nextPageStatus: 'idle' | 'loading' | 'failed'
  requestId?: string
}

type Action = { meta: { requestId: string; aborted?: boolean } }
type Answer = Action & { payload: api.HomeResponse }

export const emptyTabEntry = (): HomeTabEntry => ({ status: 'idle', nextPageStatus: 'idle' })

/** Here and below, `start` is the key of a further page; a first load has none. */
export function homePageRequested(entry: HomeTabEntry, { meta }: Action, start?: string) {
  if (start) {
    entry.nextPageStatus = 'loading'
    return
  }
  entry.status = 'loading'
  entry.isOutOfDate = false
  entry.errorMessage = undefined
  entry.requestId = meta.requestId
}

export function homePageArrived(entry: HomeTabEntry, action: Answer, start?: string) {
  if (start) {
    entry.nextPageStatus = 'idle'
    if (entry.data?.next === start) entry.data = appendPage(entry.data, action.payload)
  } else if (isLatest(entry.requestId, action)) {
    entry.status = 'idle'
    if (entry.nextPageStatus === 'failed') entry.nextPageStatus = 'idle'
    entry.data = toHomePage(aggregateFavoriteIfNeed(action.payload), action.meta.requestId)
  }
}

export function homePageFailed(entry: HomeTabEntry, action: Action, start?: string) {
  const outcome = action.meta.aborted ? 'idle' : 'failed'
  if (start) {
    entry.nextPageStatus = entry.data?.next === start ? outcome : 'idle'
  } else if (isLatest(entry.requestId, action)) {
    entry.status = outcome
    entry.isOutOfDate = true
    entry.errorMessage = errorResultOf(action)?.friendlyErrorMessage
  }
}
