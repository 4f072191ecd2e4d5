/*
 * Holds the signed-in user's followed hashtags, their sort orders and a flag for unseen items.
 * Pages pass through the pagedList helpers, while pinning, viewing and unfollowing change single
 * rows once the backend has agreed. A new follow adds no row but asks for a refresh. The unseen
 * flag has two sources, the loaded rows and the home tabs, and the later one wins.
 */
import { createSlice, isRejected } from '@reduxjs/toolkit'
import { refusalOf, saysGone } from '@/core/api/apiError'
import {
  followHashtag,
  getFollowingHashtags,
  pinFollowingHashtag,
  unFollowHashtag,
  unPinFollowingHashtag,
  viewFollowingHashtag,
} from '@/core/api/endpoints/hashtag'
import { getTabs } from '@/core/api/endpoints/home'
import {
  emptyPagedList,
  type PagedList,
  pageArrived,
  pageFailed,
  pageRequested,
  removeRows,
} from '@/core/store/pagedList'
import { api, type Fields } from '@/schema/api'

export type FollowingHashtag = api.GetFollowingHashtagsResponse.FollowingHashtag

type FollowingHashtagsState = {
  list: PagedList<FollowingHashtag>
  appliedSortKind?: api.FollowingHashtagsSortKind
  availableSortKinds: api.FollowingHashtagsSortKind[]
  hasUnseenHashtagItems: boolean
  /** A hashtag was followed since the last load. */
  shouldRefreshOnFocus: boolean
}

const initialState: FollowingHashtagsState = {
  list: emptyPagedList(),
  availableSortKinds: [],
  hasUnseenHashtagItems: false,
  shouldRefreshOnFocus: false,
}

const hasNewItems = ({ rows }: PagedList<FollowingHashtag>) => rows.some(({ newItemCount }) => newItemCount > 0)

/**
 * The name serves as the row's id, by which the pagedList helpers tell rows apart.
 */
const idOf = ({ name }: FollowingHashtag) => name

/** Answers whether the hashtag is in the list. */
function change({ rows }: PagedList<FollowingHashtag>, hashtag: string, fields: Fields<FollowingHashtag>) {
  const index = rows.findIndex(({ name }) => name === hashtag)
  // Puts a new message in the row's place, with the given fields laid over the old ones.
  if (index >= 0) rows[index] = new api.GetFollowingHashtagsResponse.FollowingHashtag({ ...rows[index], ...fields })
  return index >= 0
}

/**
 * Ignores case, unlike change: removing "Vintage" also takes out a row named "vintage".
 */
function remove(list: PagedList<FollowingHashtag>, hashtag: string) {
  // A search knows the hashtag as it was typed.
  removeRows(list, ({ name }) => name.toLowerCase() === hashtag.toLowerCase(), idOf)
}

export const followingHashtagsSlice = createSlice({
  name: 'followingHashtags',
  initialState,
  reducers: {},
  // The matcher stands after the cases, as the builder requires.
  extraReducers(builder) {
    builder
      .addCase(getFollowingHashtags.pending, (state, action) => {
        const { pageToken } = action.meta.arg
        pageRequested(state.list, action, pageToken)
        // Reset at the start of the request, so a hashtag followed while it runs still brings
        // about another refresh.
        if (!pageToken) state.shouldRefreshOnFocus = false
      })
      .addCase(getFollowingHashtags.fulfilled, (state, action) => {
        const { payload } = action
        const page = { rows: payload.followingHashtags, nextKey: payload.nextPageToken }
        // An answer that pageArrived turns down must not change the orders either, or they would
        // no longer fit the rows.
        if (!pageArrived(state.list, action, page, idOf)) return
        state.appliedSortKind = payload.appliedFollowingHashtagsSortKind
        state.availableSortKinds = payload.availableFollowingHashtagsSortKinds
        // Looks at all the rows now held, not just the new page, so an earlier page with new items
        // keeps the flag on.
        state.hasUnseenHashtagItems = hasNewItems(state.list)
      })
      .addCase(getFollowingHashtags.rejected, (state, action) => pageFailed(state.list, action))
      .addCase(pinFollowingHashtag.fulfilled, ({ list }, { meta }) => {
        change(list, meta.arg.hashtag, { isPinned: true })
      })
      .addCase(unPinFollowingHashtag.fulfilled, ({ list }, { meta }) => {
        change(list, meta.arg.hashtag, { isPinned: false })
      })
      .addCase(viewFollowingHashtag.fulfilled, (state, { meta }) => {
        // A hashtag that isn't in the list leaves the flag alone, since it may rest on what the
        // home tabs reported.
        if (change(state.list, meta.arg.hashtag, { newItemCount: 0 })) {
          state.hasUnseenHashtagItems = hasNewItems(state.list)
        }
      })
      .addCase(followHashtag.fulfilled, (state) => {
        // The place of the new hashtag depends on the sort order, so it is left to the next load.
        state.shouldRefreshOnFocus = true
      })
      .addCase(unFollowHashtag.fulfilled, ({ list }, { meta }) => remove(list, meta.arg.hashtag))
      .addCase(getTabs.fulfilled, (state, { payload }) => {
        const tab = payload.tabs.find(({ tab }) => tab === api.HomeTab.HASHTAGS)
        // Without a hashtags tab in the answer, the flag keeps its value.
        if (tab) state.hasUnseenHashtagItems = tab.showNotification
      })
      .addMatcher(isRejected(pinFollowingHashtag, unPinFollowingHashtag, viewFollowingHashtag), ({ list }, action) => {
        // Unfollowed on another phone.
        if (saysGone(refusalOf(action)?.code)) remove(list, action.meta.arg.hashtag)
      })
  },
})
