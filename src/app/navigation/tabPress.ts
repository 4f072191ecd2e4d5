import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import type { TabName } from '@/core/navigation/routes'
import type { AppThunk } from '@/core/store/hooks'
import {
  sellTabHasBeenViewedCheck,
  updateHomeTooltipHasBeenViewed,
  updateLastHomeTab,
} from '@/screen/home/homePreferences'
import { updateSearchSuggestState } from '@/screen/home/homeSlice'

const tapEvent = (eventId: string) =>
  createTrackEvent<{ homeScreenType: string }>(eventId, (request, { homeScreenType }) => {
    request.homeScreenType = homeScreenType
  })

const tapEvents = {
  HomeTab: tapEvent(TrackEventIds.FOOTER_HOME_TAP),
  LikesTab: tapEvent(TrackEventIds.FOOTER_HEART_TAP),
  SellTab: tapEvent(TrackEventIds.FOOTER_SELL_TAP),
  InboxTab: tapEvent(TrackEventIds.FOOTER_INBOX_TAP),
  ProfileTab: tapEvent(TrackEventIds.FOOTER_PROFILE_TAP),
}

const trackTabTap = (tab: TabName, leftTab: string) => tapEvents[tab].trackThunk({ homeScreenType: leftTab })

export const pressTab =
  (tab: TabName, leftTab: string): AppThunk =>
  (dispatch, getState) => {
    dispatch(trackTabTap(tab, leftTab))

    if (tab === 'HomeTab') {
      dispatch(updateLastHomeTab(tab))
      dispatch(updateSearchSuggestState({ keyword: '', isActive: false }))
    }

    if (tab === 'SellTab') {
      const { sellTabHasBeenViewed, homeTooltipHasBeenViewed } = getState().home
      if (!sellTabHasBeenViewed) dispatch(sellTabHasBeenViewedCheck())
      dispatch(updateLastHomeTab(tab))
      if (!homeTooltipHasBeenViewed) dispatch(updateHomeTooltipHasBeenViewed())
    }
  }
