/*
 * Offers the sort options as a list in which the one matching the criteria is marked, and a press
 * writes the option's sort into the search. The untranslated label doubles as the row's key, so no
 * two options may share one.
 */
import { useTranslation } from 'react-i18next'
import { searchActions } from '@/core/search/state/searchSlice'
import { ChoiceList } from '../ChoiceList'
import { selectedSortOf } from '../filterSelectors'
import { useSearchFilter } from '../hooks/useSearchFilter'
import { SORT_OPTIONS } from '../hooks/useTranslateSort'

export function SearchFilterBottomSheetSort() {
  const { t } = useTranslation()
  const { id, criteria, change } = useSearchFilter()
  return (
    <ChoiceList
      choices={SORT_OPTIONS.map(({ sort, label }) => ({
        key: label,
        label: t(label),
        mark: sort === selectedSortOf(criteria) ? 'chosen' : undefined,
        onPress: () => change(searchActions.updateSort({ id, sort })),
      }))}
    />
  )
}
