import { withErrorHandler } from '@/core/store/hooks'
import { setupEssentialData } from '@/core/store/systemOperations'
import type { AppStore } from '@/core/store/types'
import { loadHomeAhead } from '@/screen/home/homeStart'
import { followServices } from './followServices'

/** What comes before any drawing. Gives the function that ends its subscriptions. */
export async function startUp(store: AppStore) {
  const dispatch = withErrorHandler(store.dispatch)
  await dispatch(setupEssentialData())
  dispatch(loadHomeAhead())
  return followServices(store)
}
