/*
 * Lays out a search's filter chips in a strip that scrolls sideways, in the order of the groups
 * from the selector. A group's display type picks its chip. Switches and halves change the
 * criteria themselves and call back only to have the tap reported, while a list chip leaves it to
 * `openList` to choose what opens.
 */
import { ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { spacings } from '@/design'
import { api } from '@/schema/api'
import { useSearchContext } from '../searchContext'
import { makeSelectFilteredFacetGroups } from '../state/searchSelectors'
import { FacetGroupBooleanChip, FacetGroupListChip, SearchFacetGroupSegmentedChip } from './FacetChips'
import { type FacetTrackingInfo, useNavigateToMeetupFilterBottomSheet, useSendFacetTapEvent } from './facetHooks'

type Props = {
  includeHashtagFacetGroup?: boolean
  /**
   * Without it `sendFacetTap` sends nothing; the chips work all the same.
   */
  trackingInfo?: FacetTrackingInfo
  style?: StyleProp<ViewStyle>
  onSelectFacetChip: (group: api.FacetGroup) => void
}

const { DisplayType } = api.FacetGroup

/** One chip for each filter that the backend offers for the surrounding search. */
export function SearchFacetGroups({ includeHashtagFacetGroup = true, trackingInfo, style, onSelectFacetChip }: Props) {
  const { id } = useSearchContext()
  const groups = useMemoizedAppSelector(makeSelectFilteredFacetGroups, (state, select) =>
    select(state, { id, includeHashtagFacetGroup }),
  )
  const { navigateToMeetupFilterBottomSheet } = useNavigateToMeetupFilterBottomSheet()
  const sendFacetTap = useSendFacetTapEvent(trackingInfo)
  if (!groups) return null

  // The position is the index among the filtered groups, from 0. A group that draws nothing still
  // takes a place: if the one at index 1 is skipped, the next chip reports 2.
  function renderChip(group: api.FacetGroup, facetTapPosition: number) {
    const report = (componentName: string) => sendFacetTap({ id, componentName, facetTapPosition })

    function openList() {
      // Distance has a sheet of its own, filled from the store and not from this `group`. It stays
      // closed when there are no distances, but the tap is reported even then.
      if (group.facetType === api.FacetType.DISTANCE) navigateToMeetupFilterBottomSheet()
      else onSelectFacetChip(group)
      report(group.displayTitle)
    }

    switch (group.displayType) {
      case DisplayType.LIST_DISPLAY_TYPE:
        return <FacetGroupListChip key={group.systemName} group={group} onPress={openList} />
      case DisplayType.BOOLEAN_DISPLAY_TYPE:
        return <FacetGroupBooleanChip key={group.systemName} group={group} onToggled={report} />
      case DisplayType.SEGMENTED_DISPLAY_TYPE:
        return <SearchFacetGroupSegmentedChip key={group.systemName} group={group} onToggled={report} />
      default:
        return null
    }
  }

  return (
    <ScrollView
      horizontal
      bounces={false}
      showsHorizontalScrollIndicator={false}
      style={[styles.strip, style]}
      contentContainerStyle={styles.chips}
    >
      {groups.map(renderChip)}
    </ScrollView>
  )
}

/**
 * A ScrollView grows and shrinks by default. With both at 0 the strip keeps the height of its
 * chips inside a column.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  chips: {
    alignItems: 'center',
    gap: spacings.tiny,
    paddingHorizontal: spacings.xSmall,
    paddingVertical: spacings.tiny,
  },
})
