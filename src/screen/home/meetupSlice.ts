import { createSlice } from '@reduxjs/toolkit'
import { restoreUserPreferredZipCode, updateUserPreferredZipCode } from '@/core/preferences/meetupPreferences'

type MeetupState = { userPreferredZipCode?: string }

const initialState: MeetupState = {}

export const meetupSlice = createSlice({
  name: 'meetup',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(restoreUserPreferredZipCode.fulfilled, (state, { payload }) => {
        state.userPreferredZipCode = payload
      })
      .addCase(updateUserPreferredZipCode.fulfilled, (state, { meta }) => {
        state.userPreferredZipCode = meta.arg
      })
  },
})
