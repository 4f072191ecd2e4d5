/*
 * Pairs the sort orders on offer with their translation keys, in one list that also serves the
 * lookup from a sort to its label.
 */
import { useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { api } from '@/schema/api'

const { Sort } = api.SearchCriteria

export const SORT_OPTIONS = [
  { sort: Sort.BEST_MATCH, label: 'search-filter:best-match' },
  { sort: Sort.NEWEST, label: 'search-filter:newest' },
  { sort: Sort.LOWEST_PRICE, label: 'search-filter:lowest-price' },
  { sort: Sort.RECENTLY_SOLD, label: 'search-filter:recently-sold' },
] as const

export function useTranslateSort() {
  const { t } = useTranslation()
  // The returned object changes just when t does, so it can serve as a dependency.
  return useMemo(
    () => ({
      translate(sort: api.SearchCriteria.Sort) {
        // A sort outside the list yields undefined instead of a label.
        const option = SORT_OPTIONS.find((offered) => offered.sort === sort)
        return option && t(option.label)
      },
    }),
    [t],
  )
}
