import { createSlice, isAnyOf } from '@reduxjs/toolkit'
import { deleteDeliverAddress, setDefaultDeliverAddress, updateDeliverAddress } from '@/core/api/endpoints/address'
import { getMeetupHome } from '@/core/api/endpoints/home'
import { restoreUserPreferredZipCode, updateUserPreferredZipCode } from '@/core/preferences/meetupPreferences'
import { updateUserToken } from '@/core/store/authOperations'
import type { AppState } from '@/core/store/types'

const initialState: { userPreferredZipCode?: string; assumedZipCode?: string } = {}

/** The ZIP code that was chosen last on this phone; until then, the one that the backend assumes of its user. */
export const preferredZipCodeSlice = createSlice({
  name: 'preferredZipCode',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getMeetupHome.fulfilled, (state, { meta, payload }) => {
        // A further page is about the area of the first.
        if (!meta.arg.request.startKey) state.assumedZipCode = payload.locationComponent?.zipCode || undefined
      })
      .addCase(restoreUserPreferredZipCode.fulfilled, (state, { payload }) => {
        state.userPreferredZipCode = payload
      })
      .addCase(updateUserPreferredZipCode.fulfilled, (state, { meta }) => {
        state.userPreferredZipCode = meta.arg
      })
      .addMatcher(
        isAnyOf(
          updateUserToken.pending,
          updateDeliverAddress.fulfilled,
          setDefaultDeliverAddress.fulfilled,
          deleteDeliverAddress.fulfilled,
        ),
        (state) => {
          state.assumedZipCode = undefined
        },
      )
  },
})

export const selectPreferredZipCode = ({ preferredZipCode }: AppState) =>
  preferredZipCode.userPreferredZipCode ?? preferredZipCode.assumedZipCode
