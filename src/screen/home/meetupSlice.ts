/*
 * Keeps what the Meetup tab shows and the area it is asked for. Answers go through the paged list
 * helpers, and location and header change only when the list has taken the page. A new ZIP code or
 * distance, or a new start of Home, empties the list, so the next load begins at the first page.
 */
import { createSlice } from '@reduxjs/toolkit'
import { getMeetupHome, getTabs } from '@/core/api/endpoints/home'
import {
  restoreHasViewedMeetupTab,
  restoreUserPreferredMeetupHomeDistance,
  updateHasViewedMeetupTab,
  updateUserPreferredMeetupHomeDistance,
  updateUserPreferredZipCode,
} from '@/core/preferences/meetupPreferences'
import { isLoading } from '@/core/store/loadable'
import { emptyPagedList, type PagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import { api } from '@/schema/api'
import { startHomeAnew } from './homeSlice'

type MeetupState = {
  hasViewedMeetupTab: boolean
  meetupTabName: string
  /**
   * An answer fills this only while it is unset; a restored or chosen value replaces it.
   */
  distanceLimit?: number
  /**
   * Outlives an emptied list, so the location line can stay while new items load or after they
   * fail.
   */
  data?: { locationComponent: api.HomeMeetupResponse.LocationComponent; headerText?: api.AttributedString }
  items: PagedList<string>
}

const initialState: MeetupState = {
  hasViewedMeetupTab: false,
  meetupTabName: '',
  items: emptyPagedList(),
}

// The backend's list is shown as it comes, so no two rows count as the same.
const keepRepeats = () => Symbol()

export const meetupSlice = createSlice({
  name: 'meetup',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getMeetupHome.pending, ({ items }, action) => {
        pageRequested(items, action, action.meta.arg.request.startKey)
      })
      .addCase(getMeetupHome.rejected, ({ items }, action) => pageFailed(items, action))
      .addCase(getMeetupHome.fulfilled, (state, action) => {
        const { locationComponent, itemIDs, nextKey, headerText } = action.payload
        // Nothing of such an answer is shown. As a further page it is the end.
        if (!locationComponent && isLoading(state.items)) return pageFailed(state.items, action)
        if (!locationComponent) return void pageArrived(state.items, action, { rows: [] })
        // When the list refuses a page, its location must be dropped too. Otherwise a late answer
        // for the old area would put that city's name above the new rows.
        if (!pageArrived(state.items, action, { rows: itemIDs, nextKey }, keepRepeats)) return
        state.data = { locationComponent, headerText: headerText ?? undefined }
        const { distances } = locationComponent
        // `Math.max` of nothing is `-Infinity`, hence the check. Distances of 5, 25 and 100 set an
        // unset limit to 100, while a limit of 5 stays.
        if (distances.length > 0) state.distanceLimit ??= Math.max(...distances)
      })
      .addCase(startHomeAnew, (state) => {
        // Only the list goes; location, header and distance limit remain.
        state.items = emptyPagedList()
      })
      .addCase(getTabs.fulfilled, (state, { payload }) => {
        // A list of tabs without Meetup leaves the earlier label in place.
        state.meetupTabName = payload.tabs.find(({ tab }) => tab === api.HomeTab.MEETUP)?.label ?? state.meetupTabName
      })
      .addCase(restoreHasViewedMeetupTab.fulfilled, (state, { payload }) => {
        state.hasViewedMeetupTab = payload
      })
      .addCase(updateHasViewedMeetupTab.fulfilled, (state) => {
        state.hasViewedMeetupTab = true
      })
      .addCase(restoreUserPreferredMeetupHomeDistance.fulfilled, (state, { payload }) => {
        // Replaces the limit held so far, also one that an answer has filled in.
        state.distanceLimit = payload
      })
      .addCase(updateUserPreferredMeetupHomeDistance.fulfilled, (state, { meta }) => {
        // `meta.arg` is the value the thunk was called with. The rows were found with the old
        // distance, so they go.
        state.distanceLimit = meta.arg
        state.items = emptyPagedList()
      })
      .addCase(updateUserPreferredZipCode.fulfilled, (state, { meta }) => {
        // These rows belong to the old area. The distance limit stays and applies to the new one.
        state.items = emptyPagedList()
        // The code stands for its city until the backend has named that.
        if (state.data) state.data.locationComponent.locationText = new api.AttributedString({ string: meta.arg })
      })
  },
})
