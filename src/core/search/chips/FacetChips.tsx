/*
 * Draws the chips of a search's filters: one that opens a list, one that switches a filter on and
 * off, and one made of two halves. They find the search by the id in the context and read from the
 * store whether they are selected, so a chip keeps no state of its own. A tap on a switch or a
 * half changes the criteria through slice actions, sets the search type and then passes a title to
 * `onToggled`, with which the parent reports the tap.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { shallowEqual } from 'react-redux'
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { ActionChip, colors } from '@/design'
import { api } from '@/schema/api'
import type { FilterStatus, SwitchFacet } from '../criteria'
import { useSearchContext } from '../searchContext'
import { public_profile_pill_filter_tap } from '../searchEvents'
import { makeSelectIsFacetGroupSelected, makeSelectSegmentedFacetSelection } from '../state/searchSelectors'
import { searchActions } from '../state/searchSlice'

type ToggleProps = { group: api.FacetGroup; onToggled: (title: string) => void }

const { FacetType } = api
const searchType = api.TrackRequest.SearchType.SEARCH_FACET

/**
 * `satisfies` makes the compiler demand an entry for each SwitchFacet, while the `Partial` type
 * makes a lookup by facet type possibly undefined, which `press` has to check.
 */
const TOGGLES: Partial<Record<api.FacetType, (id: string) => { type: string }>> = {
  [FacetType.AUTHENTICITY]: searchActions.toggleAuthenticity,
  [FacetType.SHIPPING_PAYER]: searchActions.toggleShippingFree,
  [FacetType.LOCAL_DELIVERY_ELIGIBILITY]: searchActions.toggleLocal,
  [FacetType.WITH_COUPON_ONLY]: searchActions.toggleWithCouponOnly,
} satisfies Record<SwitchFacet, unknown>

function useIsSelected(group: api.FacetGroup) {
  const { id } = useSearchContext()
  return useMemoizedAppSelector(makeSelectIsFacetGroupSelected, (state, select) => select(state, { id, group }))
}

export function FacetGroupListChip({ group, onPress }: { group: api.FacetGroup; onPress: () => void }) {
  const design = { kind: 'labelIcon', label: group.displayTitle, icon: 'down_16' } as const
  return <ActionChip chipKind="choice" design={design} selected={useIsSelected(group)} onPress={onPress} />
}

export function FacetGroupBooleanChip({ group, onToggled }: ToggleProps) {
  const { t } = useTranslation()
  const { id } = useSearchContext()
  const dispatch = useAppDispatch()
  const route = useAppRoute()
  const isSelected = useIsSelected(group)
  const isLux = group.facetType === FacetType.AUTHENTICITY

  function press() {
    const toggle = TOGGLES[group.facetType]
    // A group with a facet type outside the table still gets its chip, but a tap changes nothing
    // and isn't reported.
    if (!toggle) return
    dispatch(toggle(id))
    if (route.name === 'PublicProfile') dispatch(public_profile_pill_filter_tap.trackThunk(undefined))
    // The criteria have already changed here, but `useSearchOnChange` waits for a paint and a
    // timer before it searches, so the new type is in the store by then.
    dispatch(searchActions.updateSearchType({ id, searchType }))
    onToggled(group.displayTitle)
  }

  return (
    <ActionChip
      chipKind="choice"
      design={isLux ? { kind: 'iconOnly', icon: 'lux_24' } : { kind: 'labelOnly', label: group.displayTitle }}
      accessibilityLabel={isLux ? t('accessibility:lux-items') : undefined}
      selected={isSelected}
      onPress={press}
    />
  )
}

export function SearchFacetGroupSegmentedChip({ group, onToggled }: ToggleProps) {
  const { id } = useSearchContext()
  const dispatch = useAppDispatch()
  // The selection is an object with the flags `start` and `end`. Comparing its fields instead of
  // its identity avoids a render when neither flag has changed.
  const selection = useMemoizedAppSelector(
    makeSelectSegmentedFacetSelection,
    (state, select) => select(state, { id, group }),
    shallowEqual,
  )
  const [first, second, third] = group.facets
  // Only a group of exactly two facets can be drawn as halves. The check stands after the hooks
  // because React needs the same hooks in the same order on each render.
  if (!first || !second || third) return null

  // The status follows from the position, not from the facet: the first facet sets "forSale" and
  // the second "sold", so the order in `group.facets` matters.
  function renderHalf(half: 'start' | 'end', { title }: api.SearchFacet, status: FilterStatus) {
    function press() {
      if (group.facetType !== FacetType.ITEM_STATUS) return
      dispatch(public_profile_pill_filter_tap.trackThunk({ name: title }))
      // A tap on the selected half clears the status. With "sold" chosen, tapping that half gives
      // "any", while tapping the other gives "forSale" directly.
      dispatch(searchActions.updateStatus({ id, status: selection[half] ? 'any' : status }))
      dispatch(searchActions.updateSearchType({ id, searchType }))
      onToggled(title)
    }
    const design = { kind: 'labelOnly', label: title } as const
    return (
      <ActionChip chipKind="choice" design={design} selected={selection[half]} style={styles[half]} onPress={press} />
    )
  }

  return (
    <View style={styles.segments}>
      {renderHalf('start', first, 'forSale')}
      <View style={[styles.divider, (selection.start || selection.end) && styles.selectedDivider]} />
      {renderHalf('end', second, 'sold')}
    </View>
  )
}

/**
 * The halves lose their corners and borders where they meet, so the divider alone draws the line
 * between them. Start and end, unlike left and right, follow the reading direction.
 */
const styles = StyleSheet.create({
  segments: { flexDirection: 'row' },
  start: { borderTopEndRadius: 0, borderBottomEndRadius: 0, borderEndWidth: 0 },
  end: { borderTopStartRadius: 0, borderBottomStartRadius: 0, borderStartWidth: 0 },
  divider: { width: 1, backgroundColor: colors.lightGray },
  selectedDivider: { backgroundColor: colors.primary },
})
