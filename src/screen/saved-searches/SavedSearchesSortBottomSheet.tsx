import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppSelector } from '@/core/store/hooks'
import { BottomSheetOptionsList } from '@/core/ui/sheet/BottomSheetOptionsList'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { sortOptions } from './sortOptions'

export function SavedSearchesSortBottomSheet() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { onSortSelected } = useAppRouteParams('SavedSearchesSortBottomSheet')
  const appliedSort = useAppSelector((state) => state.search.savedSearches.appliedSort)

  return (
    <BottomSheetScreen title={t('saved-searches:sort.title')} dynamicContentHeight>
      <BottomSheetOptionsList
        options={sortOptions()}
        value={appliedSort}
        onChange={(sort) => {
          onSortSelected(sort)
          navigation.goBack()
        }}
      />
    </BottomSheetScreen>
  )
}
