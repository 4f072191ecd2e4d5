import { isAction, type Middleware } from '@reduxjs/toolkit'
import { Logger } from '@/util/logger'

const WINDOW_SIZE = 20
const MAX_ACTION_WARNING_THRESHOLD = 10

// These come in bursts when all is well: typing, scrolling, uploading.
const ACTIONS_TO_IGNORE = new Set([
  'api/metadata/searchMetadata',
  'api/suggest/getKeywordSuggestion',
  'api/suggest/getTitleSuggestion',
  'api/temp/uploadPhoto',
  'api/track/track',
  'chat/setMessage',
  'conversation/setMessage',
  'checkout/updateDriverNotes',
  'home/updateSearchSuggestState',
  'listing/updateCameraMode',
  'listing/updateImei',
  'listing/updateName',
  'listing/updateDescription',
  'listing/updatePhoto',
  'listing/updateTags',
  'search/paginateSearchResult',
  'search/updatePrices',
  'search/updateSearchType',
  'system/addRouteHistory',
  'system/setIsKeyboardShown',
])

/** Warns once about each action type that crowds out the others. */
export const infiniteLoopDetector: Middleware = () => {
  const recentTypes: string[] = []
  const warnedTypes = new Set<string>()

  function watch(type: string) {
    if (recentTypes.push(type) > WINDOW_SIZE) recentTypes.shift()
    const count = recentTypes.reduce((sum, recent) => sum + (recent === type ? 1 : 0), 0)
    if (count <= MAX_ACTION_WARNING_THRESHOLD || warnedTypes.has(type)) return
    if (ACTIONS_TO_IGNORE.has(type.replace(/\/(pending|fulfilled|rejected)$/, ''))) return
    warnedTypes.add(type)
    Logger.warn(`Action '${type}' exceeds call count threshold of ${MAX_ACTION_WARNING_THRESHOLD}.`, { count })
  }

  return (next) => (action) => {
    if (isAction(action)) watch(action.type)
    return next(action)
  }
}
