/*
 * Ties the Meetup tab to its slice. It loads pages for the preferred ZIP code and distance, marks
 * the tab as viewed and opens the filter sheet. A new area empties the list in the slice, not
 * here.
 */
import { useIsFocused } from '@react-navigation/native'
import { useEffect } from 'react'
import { getMeetupHome } from '@/core/api/endpoints/home'
import { selectPreferredZipCode } from '@/core/delivery/preferredZipCodeSlice'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { updateHasViewedMeetupTab } from '@/core/preferences/meetupPreferences'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { usePagedList } from '@/core/ui/list/usePagedList'
import { api } from '@/schema/api'

const PAGE_SIZE = 50

export function useMeetupHome() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const isFocused = useIsFocused()
  const userPreferredZipCode = useAppSelector(selectPreferredZipCode)
  const { data, distanceLimit, hasViewedMeetupTab } = useAppSelector((state) => state.meetup)

  // Each page is asked for with the area as well as the key. No finite age reaches `freshFor`, so
  // time alone does not make the list old.
  const items = usePagedList({
    select: (state) => state.meetup.items,
    load(startKey) {
      const area = { defaultZipCode: userPreferredZipCode, distanceLimit }
      return getMeetupHome({ request: new api.HomeMeetupRequest({ ...area, startKey, length: PAGE_SIZE }) })
    },
    freshFor: Number.POSITIVE_INFINITY,
  })

  // Being mounted is not enough, the tab must have focus. Once the update is stored the flag is
  // true, which ends the dispatches and turns off the tab's dot.
  useEffect(() => {
    if (isFocused && !hasViewedMeetupTab) dispatch(updateHasViewedMeetupTab())
  }, [dispatch, isFocused, hasViewedMeetupTab])

  return {
    data,
    items,
    distanceLimit,
    changeArea() {
      // Before the first answer the sheet opens without distances.
      const distances = data?.locationComponent.distances ?? []
      navigation.navigate('MeetupFilterBottomSheet', { distances, meetupFilterContentMode: { type: 'meetup-home' } })
    },
  }
}
