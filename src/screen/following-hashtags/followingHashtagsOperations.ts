/*
 * Wraps the hashtag endpoint in two thunks, one for the first page and one for those after it,
 * which differ only in the page token.
 */
import { getFollowingHashtags } from '@/core/api/endpoints/hashtag'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'

const PAGE_SIZE = 10

type Sorted = { appliedSortKind?: api.FollowingHashtagsSortKind }

/**
 * The rows reach the slice through getFollowingHashtags' own actions, and so does a failure, as
 * neither thunk unwraps the result.
 */
const getPage = (followingHashtagsSortKind: Sorted['appliedSortKind'], pageToken?: string) =>
  getFollowingHashtags(
    new api.GetFollowingHashtagsRequest({ followingHashtagsSortKind, pageToken, pageSize: PAGE_SIZE }),
  )

export const refreshFollowingHashtags = createAsyncThunk(
  'following_hashtags/refreshFollowingHashtags',
  ({ appliedSortKind }: Sorted, { dispatch }) => dispatch(getPage(appliedSortKind)),
)

export const paginatedFollowingHashtags = createAsyncThunk(
  'following_hashtags/paginatedFollowingHashtags',
  ({ appliedSortKind, pageToken }: Sorted & { pageToken: string }, { dispatch }) =>
    dispatch(getPage(appliedSortKind, pageToken)),
)
