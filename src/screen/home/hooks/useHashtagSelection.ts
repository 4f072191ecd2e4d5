/*
 * Holds the chosen hashtag and the state of its search. A choice shows at once as loading; the
 * answer then replaces it with a copy that carries the found item ids, or marks it as failed.
 */
import { useState } from 'react'
import { getSearchResult } from '@/core/api/endpoints/search'
import { useAppDispatch } from '@/core/store/hooks'
import { useLatestDispatch } from '@/core/store/useLatestDispatch'
import { api } from '@/schema/api'
import { hashtag_recommender } from '../homeEvents'

const { Hashtag } = api.HomeRecommendedHashtagContent
type Hashtag = api.HomeRecommendedHashtagContent.Hashtag

type Selection = { hashtag: Hashtag; status: 'loading' | 'ready' | 'failure' }

/**
 * A hashtag without criteria of its own is searched by its name: `{ name: 'denim' }` gives the
 * keyword 'denim'.
 */
export const criteriaOf = ({ searchCriteria, name }: Hashtag) =>
  new api.SearchCriteria(searchCriteria ?? { keyword: name })

/** The first hashtag comes with its items; choosing one, also the chosen one, loads them. */
export function useHashtagSelection(first: Hashtag, limit: number) {
  const dispatch = useAppDispatch()
  const dispatchLatest = useLatestDispatch()
  const [selection, setSelection] = useState<Selection>({ hashtag: first, status: 'ready' })

  async function select(hashtag: Hashtag) {
    setSelection({ hashtag, status: 'loading' })
    const criteria = criteriaOf(hashtag)
    const search = dispatchLatest(getSearchResult({ request: new api.SearchRequest({ criteria, limit }) }))
    dispatch(hashtag_recommender.trackThunk({ hashtag: criteria.keyword }))

    // An aborted search sets nothing, so the selection stays as the latest call of `select` left
    // it.
    const outcome = await search
    if (getSearchResult.fulfilled.match(outcome)) {
      // The criteria stay with the result, so choosing this object again repeats the same search.
      const loaded = new Hashtag({ name: hashtag.name, itemIds: outcome.payload.itemIds, searchCriteria: criteria })
      setSelection({ hashtag: loaded, status: 'ready' })
    } else if (!outcome.meta.aborted) {
      setSelection({ hashtag, status: 'failure' })
    }
  }

  return { ...selection, select }
}
