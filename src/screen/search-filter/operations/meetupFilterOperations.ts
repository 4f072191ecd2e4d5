import { updateUserPreferredMeetupHomeDistance, updateUserPreferredZipCode } from '@/core/preferences/meetupPreferences'
import { selectCriteria } from '@/core/search/state/searchSelectors'
import { searchActions } from '@/core/search/state/searchSlice'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { AppThunk } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import type { MeetupFilterContentMode } from '../routes'
import { changeFacet, changeFilter } from './filterOperations'

export const selectDistanceLimit = (state: AppState, mode: MeetupFilterContentMode) =>
  mode.type === 'meetup-home' ? state.meetup.distanceLimit : selectCriteria(state, mode.id)?.distance

/** Without a distance the limit is removed; the home tab always keeps one. */
export const chooseDistanceLimit =
  (mode: MeetupFilterContentMode, distance: number | undefined): AppThunk =>
  (dispatch) => {
    if (mode.type !== 'meetup-home') {
      const change = mode.type === 'search-filter' ? changeFilter : changeFacet
      dispatch(change(mode.id, searchActions.toggleDistanceLimit({ id: mode.id, distanceLimit: distance ?? 0 })))
    } else if (distance !== undefined) {
      dispatch(updateUserPreferredMeetupHomeDistance(distance))
    }
  }

/** The ZIP code is no part of the criteria, so the list behind the sheet must be told to ask again. */
export const chooseZipCode = createAsyncThunk(
  'searchFilter/chooseZipCode',
  async ({ mode, zipCode }: { mode: MeetupFilterContentMode; zipCode: string }, { dispatch, getState }) => {
    await dispatch(updateUserPreferredZipCode(zipCode))
    if (mode.type === 'meetup-home') return
    const criteria = selectCriteria(getState(), mode.id)
    if (criteria) dispatch(searchActions.updateCriteria({ id: mode.id, criteria }))
  },
)
