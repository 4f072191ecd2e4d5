/*
 * Offers the item conditions of the master data as a multiple choice; toggles and the reset go
 * straight into the criteria, which in turn supply the ticked ids.
 */
import { useTranslation } from 'react-i18next'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppSelector } from '@/core/store/hooks'
import { selectMasterSet } from '../filterSelectors'
import { useSearchFilter } from '../hooks/useSearchFilter'
import { MultipleChoiceList } from '../MultipleChoiceList'

export function SearchFilterBottomSheetCondition() {
  const { t } = useTranslation()
  const { id, criteria, change } = useSearchFilter()
  // The entries come from a hook call within this expression, so it has to run on every render.
  return (
    <MultipleChoiceList
      resetLabel={t('search-filter:any')}
      entries={useAppSelector(selectMasterSet).itemConditions}
      chosenIds={criteria.conditionId}
      onReset={() => change(searchActions.resetCondition(id))}
      onToggle={(conditionId) => change(searchActions.toggleCondition({ id, conditionId }))}
    />
  )
}
