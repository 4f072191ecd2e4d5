/*
 * Keeps the followers and followings of each user whose lists were asked for, under that user's
 * id. Every load runs through requested and then arrived or pageFailed, with the paging itself
 * left to the pagedList helpers. Follows and unfollows change the signed-in user's followings
 * without a reload: an unfollow remembers the row and its index, and a follow of the same user
 * puts it back. A follow of somebody else only marks the list, and the mark goes when a first page
 * is requested.
 */
import { createSlice } from '@reduxjs/toolkit'
import { getUserFollowers, getUserFollowings } from '@/core/api/endpoints/user'
import { emptyPagedList, type PagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import type { api } from '@/schema/api'
import {
  followsEnded,
  followUserWithTracking,
  unfollowUserWithTracking,
} from '@/screen/public-profile/followOperations'
import type { FollowSide } from './routes'

export type FollowEntry = Pick<api.GetFollowingsResponse.FollowingEntry, 'userId' | 'subtitle'>

export type FollowList = PagedList<FollowEntry> & {
  /** These three come from the same answer as the rows. */
  total?: number
  sortOrder?: api.FollowListSortOrder.Kind
  availableSortOrders?: api.FollowListSortOrder[]
  /** Only in the signed-in user's followings: what an undo puts back. */
  lastUnfollow?: { index: number; entry: FollowEntry }
  /** Only there too: they have followed somebody whose place only the backend knows. */
  myFollowersChanged?: boolean
}

type Lists = Record<string, FollowList>
/**
 * What requested and arrived need from an action, loose enough for both endpoints to share them.
 */
type ListAction = { meta: { requestId: string; arg: { userId: string; request: { pageToken: string } } } }
type Page = Pick<api.GetFollowersResponse, 'nextPageToken' | 'sortOrder' | 'availableSortOrders'>

/** By the id of the user whose lists they are. */
const initialState: Record<FollowSide, Lists> = { followers: {}, followings: {} }

function requested(lists: Lists, action: ListAction) {
  const { userId, request } = action.meta.arg
  const list: FollowList = lists[userId] ?? emptyPagedList()
  pageRequested(list, action, request.pageToken)
  // Cleared when the request starts, not when it is answered, so a follow that succeeds in between
  // marks the list again.
  if (!request.pageToken) list.myFollowersChanged = false
  lists[userId] = list
}

function arrived(lists: Lists, action: ListAction & { payload: Page }, rows: FollowEntry[], total: number) {
  const list = lists[action.meta.arg.userId]
  const { nextPageToken: nextKey, sortOrder, availableSortOrders } = action.payload
  // When pageArrived turns the answer down, the total and the sort orders must stay too, as they
  // belong to the rows already held.
  if (!list || !pageArrived(list, action, { rows, nextKey }, ({ userId }) => userId)) return
  // A place in one order means nothing in another.
  if (list.sortOrder !== sortOrder) list.lastUnfollow = undefined
  Object.assign(list, { total, sortOrder, availableSortOrders })
}

/** Answers where the user stood, if they were listed. */
function remove(list: FollowList | undefined, userId: string) {
  // Is -1 both without a list and without a matching row; rows[-1] is undefined, so the check
  // below covers either case.
  const index = list?.rows.findIndex((row) => row.userId === userId) ?? -1
  const entry = list?.rows[index]
  if (!list || !entry) return undefined
  list.rows.splice(index, 1)
  // An unknown total counts as 1 here and so becomes 0, never a negative number.
  list.total = (list.total ?? 1) - 1
  return { index, entry }
}

export const followSlice = createSlice({
  name: 'follow',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getUserFollowers.pending, (state, action) => requested(state.followers, action))
      .addCase(getUserFollowers.fulfilled, (state, action) =>
        arrived(state.followers, action, action.payload.followers, action.payload.totalFollowers),
      )
      .addCase(getUserFollowers.rejected, (state, action) =>
        pageFailed(state.followers[action.meta.arg.userId], action),
      )
      .addCase(getUserFollowings.pending, (state, action) => requested(state.followings, action))
      .addCase(getUserFollowings.fulfilled, (state, action) =>
        arrived(state.followings, action, action.payload.followings, action.payload.totalFollowings),
      )
      .addCase(getUserFollowings.rejected, (state, action) =>
        pageFailed(state.followings[action.meta.arg.userId], action),
      )
      .addCase(unfollowUserWithTracking.fulfilled, (state, { meta: { arg } }) => {
        const list = state.followings[arg.currentUserId]
        const removed = remove(list, arg.userId)
        // Holds one unfollow only: a second one replaces the first. If the user wasn't listed, the
        // earlier one stays.
        if (list && removed) list.lastUnfollow = removed
      })
      .addCase(followsEnded, (state, { payload: { userId, currentUserId } }) => {
        // Either user may be in the other's followers and followings, so up to four rows go. None
        // of them is kept for an undo.
        for (const lists of [state.followers, state.followings]) {
          remove(lists[currentUserId], userId)
          remove(lists[userId], currentUserId)
        }
      })
      .addCase(followUserWithTracking.fulfilled, (state, { meta: { arg } }) => {
        const list = state.followings[arg.currentUserId]
        if (!list) return
        // Also true when there is no last unfollow, since undefined equals no id.
        if (list.lastUnfollow?.entry.userId !== arg.userId) {
          list.myFollowersChanged = true
          return
        }
        // A reload may have listed the user again already, and a second insert would show them
        // twice and count them twice.
        if (!list.rows.some(({ userId }) => userId === arg.userId)) {
          // With rows A, C and a remembered index of 1, B goes back between them. An index past
          // the end appends the row.
          list.rows.splice(list.lastUnfollow.index, 0, list.lastUnfollow.entry)
          list.total = (list.total ?? 0) + 1
        }
        // A place is good for one undo; a later follow of the same user marks the list instead.
        list.lastUnfollow = undefined
      })
  },
})
