/*
 * Offers the colors of the master data as a multiple choice, where a press toggles one color in
 * the criteria and the reset entry clears them all.
 */
import { useTranslation } from 'react-i18next'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppSelector } from '@/core/store/hooks'
import { selectMasterSet } from '../filterSelectors'
import { useSearchFilter } from '../hooks/useSearchFilter'
import { MultipleChoiceList } from '../MultipleChoiceList'

export function SearchFilterBottomSheetColor() {
  const { t } = useTranslation()
  const { id, criteria, change } = useSearchFilter()
  // The selector hook is called inside the JSX, so no early return may be placed above it.
  return (
    <MultipleChoiceList
      resetLabel={t('search-filter:all')}
      entries={useAppSelector(selectMasterSet).itemColors}
      chosenIds={criteria.colorId}
      onReset={() => change(searchActions.resetColor(id))}
      onToggle={(colorId) => change(searchActions.toggleColor({ id, colorId }))}
    />
  )
}
