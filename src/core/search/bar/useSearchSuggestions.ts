/*
 * Turns a changing keyword into the backend's suggestions for it. Each keyword gets its own run of
 * the effect, which waits on a timer and then sends one request; the cleanup ends whichever of the
 * two is still under way.
 */
import { useEffect, useState } from 'react'
import { getSearchSuggestions } from '@/core/api/endpoints/suggest'
import { useAppDispatch } from '@/core/store/hooks'
import type { PendingOperation } from '@/core/store/types'
import { waitForSuccess } from '@/core/store/waitForSuccess'
import type { api } from '@/schema/api'
import { search_suggest_view } from '../searchEvents'

const TYPING_PAUSE_MS = 300
const LIMIT = 30

/** Asks when the typing pauses. An answer counts only while its keyword is current; a failure keeps the list. */
export function useSearchSuggestions(keyword: string) {
  const dispatch = useAppDispatch()
  const [suggestions, setSuggestions] = useState<api.SuggestedSearch[]>([])

  useEffect(() => {
    let asking: PendingOperation | undefined
    async function ask() {
      // An empty keyword or a lone "#" clears the list without a request, though only after the
      // same pause.
      if (keyword === '' || keyword === '#') return setSuggestions([])
      const pending = dispatch(getSearchSuggestions({ keyword, limit: LIMIT }))
      // Held outside `ask` so that the cleanup can reach it: clearing the timer no longer helps
      // once the request is sent.
      asking = pending
      const { suggestedSearches } = (await waitForSuccess(pending, getSearchSuggestions)).payload
      setSuggestions(suggestedSearches)
      if (suggestedSearches.length > 0) dispatch(search_suggest_view.trackThunk())
    }
    const timer = setTimeout(ask, TYPING_PAUSE_MS)
    return () => {
      clearTimeout(timer)
      asking?.abort()
    }
  }, [dispatch, keyword])

  return suggestions
}
