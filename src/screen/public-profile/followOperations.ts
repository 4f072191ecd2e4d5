import { createAction } from '@reduxjs/toolkit'
import { followUser, unfollowUser } from '@/core/api/endpoints/user'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { follow_user_comp, unfollow_user_comp } from '@/core/user/profileEvents'
import type { api } from '@/schema/api'

type Follow = { userId: string; currentUserId: string }

/** A block has ended the follows between the two, both ways. */
export const followsEnded = createAction<Follow>('user/followsEnded')

export const followUserWithTracking = createAsyncThunk(
  'user/followUserWithTracking',
  (follow: Follow, { dispatch }): Promise<api.PostUserFollowResponse> => {
    dispatch(follow_user_comp.trackThunk(follow))
    return dispatch(followUser(follow)).unwrap()
  },
)

export const unfollowUserWithTracking = createAsyncThunk(
  'user/unfollowUserWithTracking',
  (follow: Follow, { dispatch }): Promise<api.Empty> => {
    dispatch(unfollow_user_comp.trackThunk(follow))
    return dispatch(unfollowUser(follow)).unwrap()
  },
)
