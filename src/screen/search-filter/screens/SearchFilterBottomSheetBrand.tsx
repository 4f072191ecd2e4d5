/*
 * Lets the user pick brands for the search, with the chosen ones resolved from the criteria's ids.
 * Picking a brand toggles it and stays on the screen, so several can be picked in a row; picking
 * "any" clears them and returns to the root screen.
 */
import { BrandSelector } from '@/core/master/brand/BrandSelector'
import type { BrandSelection } from '@/core/master/brand/brandRows'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { searchActions } from '@/core/search/state/searchSlice'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { illegalState } from '@/util/illegalState'
import { makeSelectSelectedBrands } from '../filterSelectors'
import { useSearchFilter } from '../hooks/useSearchFilter'

export function SearchFilterBottomSheetBrand() {
  const navigation = useAppNavigation()
  const { id, change } = useSearchFilter()
  const brands = useMemoizedAppSelector(makeSelectSelectedBrands, (state, select) => select(state, { id }))

  function choose(selection: BrandSelection) {
    if (selection.kind === 'brand') return change(searchActions.toggleBrand({ id, brandId: selection.id }))
    // Any other kind of selection is not expected from this list and throws instead of being
    // ignored.
    if (selection.kind !== 'any') throw illegalState('SearchFilterBottomSheetBrand.tsx')
    change(searchActions.resetBrand(id))
    navigation.navigate('SearchFilterBottomSheetRoot')
  }

  return <BrandSelector selectedBrands={brands} showIndex onSelect={choose} />
}
