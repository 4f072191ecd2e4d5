/*
 * Loads pages of a user's followers or followings and blocks a user. Nothing here writes state:
 * the endpoint thunks and followsEnded carry the results to the slices that listen for them.
 */
import { blockUser, getUserFollowers, getUserFollowings } from '@/core/api/endpoints/user'
import { fetchCartEntries } from '@/core/cart/cartOperations'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { AppThunk } from '@/core/store/hooks'
import type { PendingOperation } from '@/core/store/types'
import { api } from '@/schema/api'
import { followsEnded } from '@/screen/public-profile/followOperations'
import type { FollowSide } from './routes'

const REQUEST_PAGE_SIZE = 20

type Paging = { sortOrder?: api.FollowListSortOrder.Kind; pageToken?: string }

/**
 * Without paging this asks for the first page, in an order left to the backend.
 */
export function loadFollowList(side: FollowSide, userId: string, paging: Paging = {}): AppThunk<PendingOperation> {
  const fields = { ...paging, pageSize: REQUEST_PAGE_SIZE }
  return side === 'followers'
    ? getUserFollowers({ userId, request: new api.GetFollowersRequest(fields) })
    : getUserFollowings({ userId, request: new api.GetFollowingsRequest(fields) })
}

export const blockFollow = createAsyncThunk(
  'follow/blockFollow',
  async ({ blockingUser }: { blockingUser: string }, { dispatch, getState }): Promise<void> => {
    const { currentUserID } = getState().auth
    if (currentUserID === undefined) return
    // unwrap throws when the block is refused, so the lists and the cart stay as they are.
    await dispatch(blockUser({ userId: blockingUser })).unwrap()
    // Comes before the reloads, so the two leave each other's lists even if those fail. The
    // reloads aren't awaited, and their failure doesn't fail the block.
    dispatch(followsEnded({ userId: blockingUser, currentUserId: currentUserID }))
    dispatch(loadFollowList('followers', currentUserID))
    dispatch(loadFollowList('followings', currentUserID))
    dispatch(fetchCartEntries())
  },
)
