import { getContentCards } from '@/core/api/endpoints/braze'
import { fetchAllFeatureFlags } from '@/core/experiments/experimentOperations'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { withErrorHandler } from '@/core/store/hooks'
import type { AppStore } from '@/core/store/types'
import { braze } from '@/platform/braze'
import { registerAllFlagsListener } from '@/platform/featureFlags'
import { sprig } from '@/platform/sprig'

export const loadFlags = createAsyncThunk('app/loadFlags', async (_, { dispatch }) => {
  sprig.setVisitorAttributes(await dispatch(fetchAllFeatureFlags()).unwrap())
})

/** Loads the flags and the content cards, which shape the first page, and keeps them current. */
export function followServices(store: AppStore) {
  const dispatch = withErrorHandler(store.dispatch)
  dispatch(loadFlags())
  dispatch(getContentCards())

  const cards = braze.addListener('contentCardsUpdated', () => dispatch(getContentCards()))
  const flags = registerAllFlagsListener((changedNames) => changedNames.length > 0 && dispatch(fetchAllFeatureFlags()))
  return () => {
    cards.remove()
    flags.remove()
  }
}
