/*
 * Collects user ids from two paged endpoints into one list each and puts a newly followed user at
 * the front of the followings. The loop registers the same three cases for both lists, with the
 * key choosing which one they change.
 */
import { createSlice } from '@reduxjs/toolkit'
import { followUser, getUserFollowerList, getUserFollowingList } from '@/core/api/endpoints/user'
import type { api } from '@/schema/api'

type UserIds = { isLoading: boolean; userIds: string[]; nextPageToken?: string }

/**
 * Counts as loading before any request, so an empty list isn't taken for an answer.
 */
const NOT_LOADED: UserIds = { isLoading: true, userIds: [] }

/**
 * The set keeps the first of equal ids: held a, b and a page of b, c give a, b, c.
 */
const joined = (held: string[], { userIds, nextPageToken }: api.UserListResponse): UserIds => ({
  isLoading: false,
  userIds: [...new Set([...held, ...userIds])],
  nextPageToken,
})

/** The bare ids of the signed-in user's followers and followings. */
export const myFollowSlice = createSlice({
  name: 'myFollow',
  initialState: { followerUsers: NOT_LOADED, followingUsers: NOT_LOADED },
  reducers: {},
  extraReducers(builder) {
    for (const [load, key] of [
      [getUserFollowerList, 'followerUsers'],
      [getUserFollowingList, 'followingUsers'],
    ] as const) {
      builder
        .addCase(load.pending, (state) => {
          state[key].isLoading = true
        })
        .addCase(load.fulfilled, (state, { payload, meta }) => {
          // A first page replaces the followings, whereas follower pages are always merged into
          // those held.
          const startsAnew = key === 'followingUsers' && !meta.arg?.pageToken
          state[key] = joined(startsAnew ? [] : state[key].userIds, payload)
        })
        .addCase(load.rejected, (state) => {
          state[key].isLoading = false
        })
    }
    builder.addCase(followUser.fulfilled, ({ followingUsers: { userIds } }, { meta: { arg } }) => {
      if (!userIds.includes(arg.userId)) userIds.unshift(arg.userId)
    })
  },
})
