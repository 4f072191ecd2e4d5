/*
 * Offers the sort options handed over as route parameters and reports the choice through the
 * `changeSort` callback, also a parameter, before it closes itself.
 */
import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { BottomSheetOptionsList } from '@/core/ui/sheet/BottomSheetOptionsList'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { api } from '@/schema/api'

export function SortByBottomSheet() {
  const { availableSortOptions, appliedSortKind, changeSort } = useAppRouteParams('SortByBottomSheet')
  const { t } = useTranslation()
  const navigation = useAppNavigation()

  function choose(chosen: api.MyTransactionsSortOption.Kind) {
    // The options list reports a kind, while `changeSort` takes the whole option. A kind that is
    // not among the options changes nothing and still closes the sheet.
    const option = availableSortOptions.find(({ kind }) => kind === chosen)
    if (option) changeSort(option)
    navigation.goBack()
  }

  return (
    <BottomSheetScreen title={t('selling:sort')} dynamicContentHeight>
      <BottomSheetOptionsList
        options={availableSortOptions.map(({ kind, displayLabel }) => ({ value: kind, label: displayLabel }))}
        value={appliedSortKind ?? api.MyTransactionsSortOption.Kind.Kind_UNKNOWN}
        onChange={choose}
      />
    </BottomSheetScreen>
  )
}
