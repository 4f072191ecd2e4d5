import { createSlice } from '@reduxjs/toolkit'
import { fetchMyProfile } from '@/core/api/endpoints/profile'
import type { api } from '@/schema/api'

type MyProfileState = { todoActionCounts?: api.TodoActionCounts }

const initialState: MyProfileState = {}

export const myProfileSlice = createSlice({
  name: 'myProfile',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder.addCase(fetchMyProfile.fulfilled, (state, { payload }) => {
      state.todoActionCounts = payload.todoActionCounts ?? undefined
    })
  },
})
