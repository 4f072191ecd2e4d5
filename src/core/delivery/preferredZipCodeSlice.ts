import { createSlice } from '@reduxjs/toolkit'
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
      .addCase(getMeetupHome.fulfilled, (state, { payload }) => {
        state.assumedZipCode = payload.locationComponent?.zipCode || undefined
      })
      .addCase(updateUserToken.pending, (state) => {
        state.assumedZipCode = undefined
      })
      .addCase(restoreUserPreferredZipCode.fulfilled, (state, { payload }) => {
        state.userPreferredZipCode = payload
      })
      .addCase(updateUserPreferredZipCode.fulfilled, (state, { meta }) => {
        state.userPreferredZipCode = meta.arg
      })
  },
})

export const selectPreferredZipCode = ({ preferredZipCode }: AppState) =>
  preferredZipCode.userPreferredZipCode ?? preferredZipCode.assumedZipCode
