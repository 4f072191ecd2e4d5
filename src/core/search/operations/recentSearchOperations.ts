import { writeInBackground } from '@/core/preferences/preference'
import { changeInStorage, getObjectFromStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'
import { noop } from '@/util/values'

const MAX_RECENT_SEARCHES = 15

/** Of this run's searches, by keyword. A search joins when it has succeeded, which can be after a later one. */
const askedTimes = new Map<string, number>()

const keyOf = ({ keyword }: api.SearchCriteria) => keyword.toLowerCase()
const askedTimeOf = (criteria: api.SearchCriteria) => askedTimes.get(keyOf(criteria)) ?? 0

/** A value of the wrong shape counts as none, so that the next search replaces it. */
function toCriterias(stored: unknown) {
  try {
    return api.RecentSearches.fromObject(stored).criterias.filter(({ keyword }) => keyword !== '')
  } catch {
    return []
  }
}

const readRecentSearches = async () =>
  new api.RecentSearches({ criterias: toCriterias(await getObjectFromStorage(StorageKeys.RECENT_SEARCHES)) })

/** Changes the stored list, not the store's: that one may not have been read yet. */
function replaceKeyword(criteria: api.SearchCriteria, replacement: api.SearchCriteria[]) {
  const written = changeInStorage(StorageKeys.RECENT_SEARCHES, (stored) => {
    const others = toCriterias(stored).filter((other) => keyOf(other) !== keyOf(criteria))
    const later = others.filter((other) => askedTimeOf(other) > askedTimeOf(criteria))
    const criterias = [...later, ...replacement, ...others.filter((other) => !later.includes(other))]
    return new api.RecentSearches({ criterias: criterias.slice(0, MAX_RECENT_SEARCHES) })
  })
  writeInBackground(written.then(noop))
  return readRecentSearches()
}

export const fetchRecentSearches = createAsyncThunk('recentSearch/fetchRecentSearches', readRecentSearches)

export const addRecentSearch = createAsyncThunk(
  'recentSearch/addRecentSearch',
  ({ criteria, askedAt = Date.now() }: { criteria: api.SearchCriteria; askedAt?: number }) => {
    askedTimes.set(keyOf(criteria), Math.max(askedAt, askedTimeOf(criteria)))
    return replaceKeyword(criteria, [criteria])
  },
  { condition: ({ criteria }) => criteria.keyword !== '' },
)

export const removeRecentSearch = createAsyncThunk(
  'recentSearch/removeRecentSearch',
  (criteria: api.SearchCriteria) => replaceKeyword(criteria, []),
  { condition: ({ keyword }) => keyword !== '' },
)
