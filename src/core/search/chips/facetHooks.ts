/*
 * Gives the filter chips their way out of the search state: reporting a tap and opening a sheet.
 * The screen named in the tracking info picks the event, and the same info goes along as a
 * parameter to the facet sheet.
 */
import { useCallback, useMemo } from 'react'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { isHashtagKeyword } from '../criteria'
import { useSearchValue } from '../hooks/useSearchInstance'
import { useSearchContext } from '../searchContext'
import {
  type FacetTap,
  following_search_facet_tap,
  hashtag_page_pill_filter_tap,
  search_facet_tap,
} from '../searchEvents'
import { distancesOf, selectDistanceGroup } from '../state/searchSelectors'

/**
 * `profile` has a key so that it is a valid screen name, but no event: a tap there sends nothing
 * through `useSendFacetTapEvent`.
 */
const TAP_EVENTS = {
  search: search_facet_tap,
  hashtag: hashtag_page_pill_filter_tap,
  homeFollowTab: following_search_facet_tap,
  profile: undefined,
}

export type FacetTrackingInfo = { screen: keyof typeof TAP_EVENTS }

export function useSendFacetTapEvent(trackingInfo?: FacetTrackingInfo) {
  const dispatch = useAppDispatch()
  const event = trackingInfo && TAP_EVENTS[trackingInfo.screen]
  return (tap: FacetTap) => {
    if (event) dispatch(event.trackThunk(tap))
  }
}

export function useSearchFacetGroupsTrackingInfo(id: string): FacetTrackingInfo {
  // While the instance or its criteria don't exist this isn't true, so the screen counts as
  // "search" until a hashtag keyword is there.
  const isHashtag = useSearchValue(id, ({ criteria }) => isHashtagKeyword(criteria?.keyword))
  // Memoized because the callback in `useOnSelectFacetChip` depends on this object; a fresh one on
  // each render would change that callback each time.
  return useMemo(() => ({ screen: isHashtag ? 'hashtag' : 'search' }), [isHashtag])
}

export function useOnSelectFacetChip(searchId: string, trackingInfo?: FacetTrackingInfo) {
  const navigation = useAppNavigation()
  const onSelectFacetChip = useCallback(
    (facetGroup: api.FacetGroup) =>
      navigation.navigate('SearchFacetBottomSheet', { searchId, facetGroup, trackingInfo }),
    [navigation, searchId, trackingInfo],
  )
  return { onSelectFacetChip }
}

export const useOnSelectFacetChipOnSearchResult = (id: string) =>
  useOnSelectFacetChip(id, useSearchFacetGroupsTrackingInfo(id)).onSelectFacetChip

export function useNavigateToMeetupFilterBottomSheet() {
  const { id } = useSearchContext()
  const store = useAppStore()
  const navigation = useAppNavigation()

  function navigateToMeetupFilterBottomSheet() {
    // Read at the time of the tap, so the component gets the current distances without rendering
    // again whenever they change.
    const facetGroup = selectDistanceGroup(store.getState(), id)
    const distances = distancesOf(facetGroup)
    if (!facetGroup || distances.length === 0) return
    navigation.navigate('MeetupFilterBottomSheet', {
      distances,
      meetupFilterContentMode: { type: 'search-facet', id, facetGroup },
    })
  }

  return { navigateToMeetupFilterBottomSheet }
}
