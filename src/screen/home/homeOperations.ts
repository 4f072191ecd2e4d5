import { backendNow } from '@/core/api/backendClock'
import { getHome, getHomeRecommendedItems, getTabs } from '@/core/api/endpoints/home'
import { writeInBackground } from '@/core/preferences/preference'
import { getNumberFromStorage, setNumberToStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { isNotBlank } from '@/util/text'

const { HOME_PRICE_DROP_SINCE_IN_SECONDS } = StorageKeys

// Every page of a run shows the price drops since the run before, so the stored time is read once and written once.
let lastRunsVisit: Promise<number | undefined> | undefined
let hasStoredVisit = false

function readLastRunsVisit() {
  lastRunsVisit ??= getNumberFromStorage(HOME_PRICE_DROP_SINCE_IN_SECONDS).catch((error) => void Logger.warn(error))
  return lastRunsVisit
}

export const loadHomePage = createAsyncThunk('home/loadHomePage', async (tab: api.HomeTab, { dispatch, getState }) => {
  const visit = Math.floor(backendNow() / 1000)
  await dispatch(getHome({ tab, price_drops_since_seconds: await readLastRunsVisit() })).unwrap()
  if (!hasStoredVisit) writeInBackground(setNumberToStorage(HOME_PRICE_DROP_SINCE_IN_SECONDS, visit))
  hasStoredVisit = true
  // The backend is back, and nothing else would ask for the missing tabs.
  if (getState().home.apiTabs.status === 'failed') dispatch(getTabs())
})

export const paginateHomeRecommendedItems = createAsyncThunk(
  'home/paginateHomeRecommendedItems',
  ({ next }: { next: string }, { dispatch }) => dispatch(getHomeRecommendedItems({ start: next })),
  {
    condition: ({ next }, { getState }): boolean =>
      isNotBlank(next) && getState().home.state[api.HomeTab.FOR_YOU]?.nextPageStatus !== 'loading',
  },
)
