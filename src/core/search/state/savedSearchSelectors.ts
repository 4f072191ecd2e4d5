import { createAppSelector } from '@/core/store/createAppSelector'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { isCriteriaEqual } from '../criteria'
import type { SavedSearchEntry } from './searchState'

type Props = { criteria: api.SearchCriteria | undefined }

export const countsAsSaved = ({ state }: SavedSearchEntry) => state.kind === 'adding' || state.kind === 'saved'

/** A saved search matches under any sort. One that has its id wins over one that is still being saved. */
export const makeSelectSavedSearchWithSearchCriteria = () =>
  createAppSelector(
    'makeSelectSavedSearchWithSearchCriteria',
    [(state: AppState) => state.search.savedSearches.rows, (_: AppState, { criteria }: Props) => criteria],
    (entries, criteria) => {
      if (!criteria) return undefined
      const matches = entries.filter(countsAsSaved).filter(({ value }) => {
        const saved = value.criteria && new api.SearchCriteria({ ...value.criteria, sort: criteria.sort })
        return saved && isCriteriaEqual(saved, criteria)
      })
      return matches.find(({ value }) => value.id !== 0) ?? matches.at(-1)
    },
  )

export const makeSelectIsSavedCriteria = () =>
  createAppSelector(
    'makeSelectIsSavedCriteria',
    [makeSelectSavedSearchWithSearchCriteria()],
    (entry) => entry !== undefined,
  )

export const makeSelectSavedSearchId = () =>
  createAppSelector(
    'makeSelectSavedSearchId',
    [makeSelectSavedSearchWithSearchCriteria()],
    (entry) => entry?.value.id || undefined,
  )

/** The latest pin on top, then the order of the applied sort. */
export const selectShownSavedSearches = createAppSelector(
  'selectShownSavedSearches',
  [(state: AppState) => state.search.savedSearches.rows],
  (entries) => entries.filter(countsAsSaved).sort((a, b) => b.value.pinnedTimestamp - a.value.pinnedTimestamp),
)
