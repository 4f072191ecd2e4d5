import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { BottomSheetOptionsList } from '@/core/ui/sheet/BottomSheetOptionsList'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import type { api } from '@/schema/api'

export function FollowSortBottomSheet() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { sortOrderOptions, selectedSortOrder, onSelected } = useAppRouteParams('FollowSortBottomSheet')
  const options = sortOrderOptions.map(({ kind, displayLabel }) => ({ label: displayLabel, value: kind }))

  function choose(kind: api.FollowListSortOrder.Kind) {
    navigation.goBack()
    onSelected(kind)
  }

  return (
    <BottomSheetScreen title={t('public-profile:follows.sort-bottom-sheet-title')} dynamicContentHeight>
      <BottomSheetOptionsList options={options} value={selectedSortOrder} onChange={choose} />
    </BottomSheetScreen>
  )
}
