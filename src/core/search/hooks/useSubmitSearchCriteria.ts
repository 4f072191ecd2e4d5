/*
 * Gives one function that takes a submitted search to a hashtag page, to a new result screen or
 * into the surrounding instance. In the last case it only changes the store, and the search
 * follows from `useSearchOnChange` noticing the new criteria.
 */
import { useCallback, useContext } from 'react'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import type { Routes } from '@/core/navigation/routes'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { isHashtagKeyword } from '../criteria'
import { SearchContext } from '../searchContext'
import { searchActions } from '../state/searchSlice'
import { useHashtagNavigation } from './useHashtagNavigation'

type Submission = { kind?: 'suggestion'; params: Routes['SearchResult'] }

/** Runs a search: in place inside a search instance, else on a new result screen. */
export function useSubmitSearchCriteria() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const hashtagNavigation = useHashtagNavigation()
  const id = useContext(SearchContext)?.id
  const hasTabs = useExperiment('app-hashtag-tab-search-result') === BaseExperimentVariant.EXPERIMENT

  return useCallback(
    ({ kind, params }: Submission) => {
      const { criteria, searchType } = params
      // Checked before the instance, so a suggested hashtag leaves even a screen that could search
      // in place. A typed "#boho" comes without the kind "suggestion" and goes on to the branches
      // below.
      if (hasTabs && kind === 'suggestion' && isHashtagKeyword(criteria.keyword)) {
        hashtagNavigation.navigate({ hashtag: criteria.keyword, initialTab: 'items' })
      } else if (id === undefined) {
        // `push` adds a screen even on top of another result screen, so going back returns to the
        // earlier results.
        navigation.push(hasTabs ? 'MultiTabSearchResult' : 'SearchResult', params)
      } else {
        dispatch(searchActions.updateSearchType({ id, searchType }))
        dispatch(searchActions.updateCriteria({ id, criteria }))
      }
    },
    [dispatch, navigation, hashtagNavigation, id, hasTabs],
  )
}
