import { createSlice, isFulfilled } from '@reduxjs/toolkit'
import { restoreMasterSet, updateMasterSet } from '@/core/master/masterOperations'
import { restoreCurrentUser, updateCurrentUser } from './authOperations'
import { assignDataSet, dataSetOf, emptyEntities } from './entityState'

export const entitySlice = createSlice({
  name: 'entity',
  initialState: emptyEntities,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(updateCurrentUser.pending, (state, { meta: { arg: user } }) => {
        if (user) state.users[user.id] = user
      })
      .addCase(restoreCurrentUser.fulfilled, (state, { payload: user }) => {
        if (user) state.users[user.id] = user
      })
      .addCase(restoreMasterSet.fulfilled, (state, { payload: masterSet }) => {
        if (masterSet) state.masterSet = masterSet
      })
      .addCase(updateMasterSet.pending, (state, { meta: { arg: masterSet } }) => {
        state.masterSet = masterSet
      })
      .addMatcher(isFulfilled(), (state, { payload }) => {
        const dataSet = dataSetOf(payload)
        if (dataSet) assignDataSet(state, dataSet)
      })
  },
})
