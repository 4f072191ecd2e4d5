/*
 * Offers a button that clears one facet group's filter. The reset action is worked out on each
 * render from the held criteria, and its absence is what disables the button, so the two can't
 * disagree.
 */
import { useTranslation } from 'react-i18next'
import { search_facet_reset } from '@/core/search/searchEvents'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { TextButton } from '@/design'
import { api } from '@/schema/api'
import { facetResetOf } from './facetKinds'
import { selectFilterCriteria } from './filterSelectors'
import { changeFacet } from './operations/filterOperations'

export function SearchFacetListResetButton({ group, resultsId: id }: { group: api.FacetGroup; resultsId: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const criteria = useAppSelector((state) => selectFilterCriteria(state, { id }))
  const reset = facetResetOf(id, group, criteria)
  // Sellers get an "unselect all" title, which is also what the event reports; other groups report
  // their display title.
  const isSellers = group.facetType === api.FacetType.SELLER_IDS
  const title = t(isSellers ? 'common:unselect-all' : 'common:reset')

  // The event goes out after the change has been dispatched.
  function press() {
    dispatch(changeFacet(id, reset))
    dispatch(search_facet_reset.trackThunk(isSellers ? title : group.displayTitle))
  }

  return <TextButton kind="text" size="small" omitPadding title={title} disabled={!reset} onPress={press} />
}
