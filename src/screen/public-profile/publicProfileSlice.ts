import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { setSellerUpdateNotification } from '@/core/api/endpoints/notification'
import { blockUser, getUserProfile, unblockUser } from '@/core/api/endpoints/user'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'
import { fetchUserProfile } from './profileOperations'

/** What a profile tells only its viewer. The user and the profile themselves stand among the entities. */
type Entry = Pick<
  api.UserProfileResponse,
  | 'enabledNotificationForUpdates'
  | 'isEnableNotificationButtonVisible'
  | 'messageToEncourageTurningOnNotification'
  | 'infoBanner'
>

/** By user id. */
const initialState: { state: Record<string, Loadable<Entry>> } = { state: {} }

function clearMessage(entry: Loadable<Entry> | undefined) {
  if (entry?.data) entry.data.messageToEncourageTurningOnNotification = ''
}

export const publicProfileSlice = createSlice({
  name: 'publicProfile',
  initialState,
  reducers: {
    clearEncourageMessage: ({ state }, { payload }: PayloadAction<{ userId: string }>) =>
      clearMessage(state[payload.userId]),
  },
  extraReducers(builder) {
    builder
      .addCase(fetchUserProfile.pending, ({ state }, action) => {
        const entry = state[action.meta.arg.userId] ?? emptyLoadable()
        loadRequested(entry, action)
        clearMessage(entry)
        state[action.meta.arg.userId] = entry
      })
      .addCase(fetchUserProfile.fulfilled, ({ state }, action) => {
        const { payload } = action
        loadArrived(state[action.meta.arg.userId], action, {
          enabledNotificationForUpdates: payload.enabledNotificationForUpdates,
          isEnableNotificationButtonVisible: payload.isEnableNotificationButtonVisible,
          messageToEncourageTurningOnNotification: payload.messageToEncourageTurningOnNotification,
          infoBanner: payload.infoBanner,
        })
      })
      .addCase(fetchUserProfile.rejected, ({ state }, action) => loadFailed(state[action.meta.arg.userId], action))
      // What the profile says when it is loaded again, which may fail.
      .addCase(blockUser.fulfilled, ({ state }, { meta }) => {
        const entry = state[meta.arg.userId]?.data
        if (!entry) return
        entry.enabledNotificationForUpdates = false
        entry.isEnableNotificationButtonVisible = false
      })
      .addCase(unblockUser.fulfilled, ({ state }, { meta }) => {
        const entry = state[meta.arg.userId]?.data
        if (entry) entry.infoBanner = null
      })
      .addCase(setSellerUpdateNotification.fulfilled, ({ state }, { meta: { arg } }) => {
        const entry = state[arg.sellerId]?.data
        if (entry) entry.enabledNotificationForUpdates = arg.enable
      })
  },
})

export const selectPublicProfile = (state: AppState, userId: string) => state.publicProfile.state[userId]

const noRelations: { transactionHistories: Record<string, api.AttributedString | null> } = { transactionHistories: {} }

export const userRelationSlice = createSlice({
  name: 'userRelation',
  initialState: noRelations,
  reducers: {},
  extraReducers(builder) {
    builder.addCase(getUserProfile.fulfilled, (state, { payload, meta }) => {
      state.transactionHistories[meta.arg.userId] = payload.transactionHistory
    })
  },
})
