import { createSlice } from '@reduxjs/toolkit'
import { getMeetupHome } from '@/core/api/endpoints/home'
import { restoreUserPreferredZipCode, updateUserPreferredZipCode } from '@/core/preferences/meetupPreferences'
import type { AppState } from '@/core/store/types'

const initialState: { userPreferredZipCode?: string } = {}

/** The ZIP code that the user chose last; until then, the one that the backend assumes. */
export const preferredZipCodeSlice = createSlice({
  name: 'preferredZipCode',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getMeetupHome.fulfilled, (state, { payload }) => {
        state.userPreferredZipCode ??= payload.locationComponent?.zipCode || undefined
      })
      .addCase(restoreUserPreferredZipCode.fulfilled, (state, { payload }) => {
        state.userPreferredZipCode = payload
      })
      .addCase(updateUserPreferredZipCode.fulfilled, (state, { meta }) => {
        state.userPreferredZipCode = meta.arg
      })
  },
})

export const selectPreferredZipCode = (state: AppState) => state.preferredZipCode.userPreferredZipCode
