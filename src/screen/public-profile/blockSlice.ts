import { createSlice, isAnyOf, isPending, isRejected } from '@reduxjs/toolkit'
import { openChat } from '@/core/api/endpoints/chat'
import { blockUser, getIsUserBlocked, unblockUser } from '@/core/api/endpoints/user'
import { isLatest } from '@/core/store/isLatest'

type BlockState = {
  /** Whether the signed-in user blocks each user, as the backend last said. No entry: not known yet. */
  blockedUsers: Record<string, boolean>
  requestIds: Record<string, string | undefined>
}

type AboutUser = { meta: { requestId: string; arg: { userId: string } | { recipientId: string } } }

const initialState: BlockState = { blockedUsers: {}, requestIds: {} }

const userOf = ({ meta: { arg } }: AboutUser) => ('userId' in arg ? arg.userId : arg.recipientId)

function record(state: BlockState, action: AboutUser, isBlocked: boolean) {
  if (isLatest(state.requestIds[userOf(action)], action)) state.blockedUsers[userOf(action)] = isBlocked
}

export const blockSlice = createSlice({
  name: 'block',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getIsUserBlocked.fulfilled, (state, action) => record(state, action, action.payload.isBlocking))
      .addCase(openChat.fulfilled, (state, action) => record(state, action, action.payload.isBlockedUser))
      .addMatcher(isAnyOf(blockUser.fulfilled, unblockUser.fulfilled), (state, action) =>
        record(state, action, action.payload.isBlocked),
      )
      .addMatcher(isPending(getIsUserBlocked, openChat, blockUser, unblockUser), (state, action) => {
        state.requestIds[userOf(action)] = action.meta.requestId
      })
      .addMatcher(isRejected(getIsUserBlocked, openChat, blockUser, unblockUser), ({ requestIds }, action) => {
        if (isLatest(requestIds[userOf(action)], action)) requestIds[userOf(action)] = undefined
      })
  },
})
