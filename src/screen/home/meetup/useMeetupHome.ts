import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent } from 'react'
import { getMeetupHome } from '@/core/api/endpoints/home'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { selectPreferredZipCode } from '@/core/delivery/preferredZipCodeSlice'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { updateHasViewedMeetupTab } from '@/core/preferences/meetupPreferences'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { canLoadNextPage } from '@/core/store/pagedList'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { updateShouldRefreshOnFocus } from '../meetupSlice'

const PAGE_SIZE = 50

export function useMeetupHome() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showToastOnError = useShowToastOnError()
  const isFocused = useIsFocused()
  const pull = useBusyAction()
  const userPreferredZipCode = useAppSelector(selectPreferredZipCode)
  const meetup = useAppSelector((state) => state.meetup)
  const { data, items, distanceLimit, shouldRefreshOnFocus, hasViewedMeetupTab } = meetup

  function load(startKey?: string) {
    const area = { defaultZipCode: userPreferredZipCode, distanceLimit }
    const request = new api.HomeMeetupRequest({ ...area, startKey, length: PAGE_SIZE })
    return dispatch(getMeetupHome({ request }), data && !startKey ? showToastOnError() : undefined)
  }

  const loadFirstPage = useEffectEvent(() => load())
  useEffect(() => {
    if (!isFocused || !shouldRefreshOnFocus) return
    loadFirstPage()
    dispatch(updateShouldRefreshOnFocus(false))
  }, [dispatch, isFocused, shouldRefreshOnFocus])

  useEffect(() => {
    if (isFocused && !hasViewedMeetupTab) dispatch(updateHasViewedMeetupTab())
  }, [dispatch, isFocused, hasViewedMeetupTab])

  return {
    data,
    items,
    distanceLimit,
    isRefreshing: pull.isBusy,
    refresh: () => pull.run(() => load()),
    loadMore() {
      if (canLoadNextPage(items)) load(items.nextKey)
    },
    changeArea() {
      const distances = data?.locationComponent.distances ?? []
      navigation.navigate('MeetupFilterBottomSheet', { distances, meetupFilterContentMode: { type: 'meetup-home' } })
    },
  }
}
