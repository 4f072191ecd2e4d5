import { fromJSONString } from '@/core/api/messageJSON'
import { writeInBackground } from '@/core/preferences/preference'
import { changeInStorage, getStringFromStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'
import { noop } from '@/util/values'

const MAX_RECENT_SEARCHES = 15

async function readRecentSearches() {
  const text = await getStringFromStorage(StorageKeys.RECENT_SEARCHES)
  return text === undefined ? new api.RecentSearches() : fromJSONString(text, api.RecentSearches)
}

/** Changes the stored list, not the store's: that one may not have been read yet. */
function replaceKeyword({ keyword }: api.SearchCriteria, replacement: api.SearchCriteria[]) {
  const written = changeInStorage(StorageKeys.RECENT_SEARCHES, (stored) => {
    const { criterias } = api.RecentSearches.fromObject(stored)
    const others = criterias.filter((other) => other.keyword.toLowerCase() !== keyword.toLowerCase())
    return new api.RecentSearches({ criterias: [...replacement, ...others].slice(0, MAX_RECENT_SEARCHES) })
  })
  writeInBackground(written.then(noop))
  return readRecentSearches()
}

const onlyWithKeyword = { condition: ({ keyword }: api.SearchCriteria) => keyword !== '' }

export const fetchRecentSearches = createAsyncThunk('recentSearch/fetchRecentSearches', readRecentSearches)

export const addRecentSearch = createAsyncThunk(
  'recentSearch/addRecentSearch',
  (criteria: api.SearchCriteria) => replaceKeyword(criteria, [criteria]),
  onlyWithKeyword,
)

export const removeRecentSearch = createAsyncThunk(
  'recentSearch/removeRecentSearch',
  (criteria: api.SearchCriteria) => replaceKeyword(criteria, []),
  onlyWithKeyword,
)
