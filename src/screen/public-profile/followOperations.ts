import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { followUser, unfollowUser } from '@/core/api/endpoints/user'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'

type Follow = { userId: string; currentUserId: string }

const followEvent = (eventId: string) =>
  createTrackEvent<Follow>(eventId, (request, follow) => Object.assign(request.customItems, follow))

const follow_user_comp = followEvent(TrackEventIds.FOLLOW_USER_COMP)
const unfollow_user_comp = followEvent(TrackEventIds.UNFOLLOW_USER_COMP)

export const followUserWithTracking = createAsyncThunk(
  'user/followUserWithTracking',
  (follow: Follow, { dispatch }) => {
    dispatch(follow_user_comp.trackThunk(follow))
    return dispatch(followUser(follow))
  },
)

export const unfollowUserWithTracking = createAsyncThunk(
  'user/unfollowUserWithTracking',
  (follow: Follow, { dispatch }) => {
    dispatch(unfollow_user_comp.trackThunk(follow))
    return dispatch(unfollowUser(follow))
  },
)
