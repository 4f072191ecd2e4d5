/*
 * Stacks the filter sections of the sheet's first screen in one scroll view. The sections get no
 * props, so each finds the search it edits by itself, and their order here is their order on
 * screen.
 */
import { useFocusEffect } from '@react-navigation/native'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { SearchFilterPrice } from '../SearchFilterPrice'
import { SearchFilterSelections } from '../SearchFilterSelections'
import { SearchFilterStatus } from '../SearchFilterStatus'
import { SearchFilterSwitches } from '../SearchFilterSwitches'

export function SearchFilterBottomSheetRoot() {
  return (
    <BottomSheetScrollView
      noTopPadding
      noHorizontalPadding
      keyboardShouldPersistTaps="handled"
      focusHook={useFocusEffect}
    >
      <SearchFilterSelections />
      <SearchFilterStatus />
      <SearchFilterSwitches />
      <SearchFilterPrice />
    </BottomSheetScrollView>
  )
}
