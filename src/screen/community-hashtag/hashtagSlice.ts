/*
 * Keeps the content, the follow state and the comment list of each hashtag, and whether the follow
 * hint was shown. A pending load opens the hashtag's entry, while answers merely look it up and
 * change nothing if it isn't there. Follows, posts, deletions and reports update the same entry
 * from their own answers, so screens that select it need no reload. Since answers can arrive in
 * another order than they were asked for, the reducers check whether one still counts.
 */
import { createSlice, isAnyOf } from '@reduxjs/toolkit'
import {
  addComment,
  deleteComment,
  followHashtag,
  getHashtagComments,
  getHashtagContent,
  reportComment,
  unFollowHashtag,
} from '@/core/api/endpoints/hashtag'
import {
  restoreCommunityHashtagHeaderTooltipWasShown,
  setCommunityHashtagHeaderTooltipWasShown,
} from '@/core/preferences/viewedPreferences'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import { emptyPagedList, faceOf, type PagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'

type HashtagContentState = {
  content: Loadable<api.GetHashtagContentResponse>
  isHashtagFollower: boolean
  /** The user has followed or unfollowed since the content was asked for, so its answer knows less. */
  isFollowNewer: boolean
  commentContent: PagedList<api.Comment>
}

type HashtagState = {
  /**
   * The undefined in the value type makes callers handle a hashtag without an entry.
   */
  hashtagContents: Record<string, HashtagContentState | undefined>
  headerTooltipWasShown: boolean
}

const initialState: HashtagState = { hashtagContents: {}, headerTooltipWasShown: false }

/**
 * The part that pending, fulfilled and rejected actions have in common, so the helpers below serve
 * them all.
 */
type AboutHashtag = { meta: { arg: { hashtag: string } } }

// With its "#", no hashtag is a name that every object has.
const keyOf = (hashtag: string) => `#${hashtag.toLowerCase()}`
/**
 * Case doesn't matter: "Glow" and "glow" both lead to the key "#glow".
 */
const entryOf = (state: HashtagState, { meta }: AboutHashtag) => state.hashtagContents[keyOf(meta.arg.hashtag)]

/**
 * An existing entry is kept, so asking again doesn't discard what is already there.
 */
function openEntry({ hashtagContents }: HashtagState, { meta }: AboutHashtag) {
  const key = keyOf(meta.arg.hashtag)
  hashtagContents[key] ??= {
    content: emptyLoadable(),
    isHashtagFollower: false,
    isFollowNewer: false,
    commentContent: emptyPagedList(),
  }
  return hashtagContents[key]
}

export const hashtagSlice = createSlice({
  name: 'hashtag',
  initialState,
  reducers: {},
  extraReducers(builder) {
    // Redux Toolkit requires all `addCase` calls to come before the first `addMatcher`.
    builder
      .addCase(getHashtagContent.pending, (state, action) => {
        const entry = openEntry(state, action)
        // A request sent now is answered with knowledge of the follows completed before it, so its
        // answer may set the follow state again.
        entry.isFollowNewer = false
        loadRequested(entry.content, action)
      })
      .addCase(getHashtagContent.fulfilled, (state, action) => {
        const entry = entryOf(state, action)
        // The order matters: `loadArrived` stores the content and must run even if the user has
        // followed since. A newer follow holds back the follow flag alone.
        if (entry && loadArrived(entry.content, action, action.payload) && !entry.isFollowNewer) {
          entry.isHashtagFollower = action.payload.isHashtagFollower
        }
      })
      .addCase(getHashtagContent.rejected, (state, action) => loadFailed(entryOf(state, action)?.content, action))
      .addCase(getHashtagComments.pending, (state, action) => {
        pageRequested(openEntry(state, action).commentContent, action, action.meta.arg.request.pageToken)
      })
      .addCase(getHashtagComments.fulfilled, (state, action) => {
        const page = { rows: action.payload.comments, nextKey: action.payload.nextPageToken }
        pageArrived(entryOf(state, action)?.commentContent, action, page, ({ id }) => id)
      })
      .addCase(getHashtagComments.rejected, (state, action) =>
        pageFailed(entryOf(state, action)?.commentContent, action),
      )
      .addCase(addComment.fulfilled, (state, action) => {
        const list = entryOf(state, action)?.commentContent
        const { comment } = action.payload
        // Alone in a list that isn't loaded, it would look like the only comment.
        if (!comment || !list || !['rows', 'empty'].includes(faceOf(list))) return
        // A page loaded in the meantime may already contain the comment. A new one goes to the
        // top, which also makes the comments tab scroll up to it.
        if (!list.rows.some(({ id }) => id === comment.id)) list.rows.unshift(comment)
      })
      .addCase(restoreCommunityHashtagHeaderTooltipWasShown.fulfilled, (state, { payload }) => {
        state.headerTooltipWasShown = payload
      })
      .addCase(setCommunityHashtagHeaderTooltipWasShown.pending, (state) => {
        // Set at pending, so the hint closes at once and stays closed even if storing the
        // preference fails.
        state.headerTooltipWasShown = true
      })
      .addMatcher(isAnyOf(followHashtag.fulfilled, unFollowHashtag.fulfilled), (state, action) => {
        const entry = entryOf(state, action)
        // Nothing is remembered for a hashtag without an entry; its content answer will bring the
        // follow state.
        if (!entry) return
        entry.isHashtagFollower = action.type === followHashtag.fulfilled.type
        entry.isFollowNewer = true
      })
      .addMatcher(isAnyOf(deleteComment.fulfilled, reportComment.fulfilled), (state, action) => {
        const rows = entryOf(state, action)?.commentContent.rows ?? []
        const index = rows.findIndex(({ id }) => id === action.meta.arg.commentId)
        // The row is replaced where it stands, so the order and number of rows don't change. A
        // comment that isn't in the list, or an answer without one, is ignored.
        if (index >= 0 && action.payload.comment) rows[index] = action.payload.comment
      })
  },
})

/**
 * Undefined until something was first asked for the hashtag.
 */
export const selectHashtag = (state: AppState, hashtag: string) => state.hashtag.hashtagContents[keyOf(hashtag)]

export const selectIsHashtagFollower = (state: AppState, hashtag: string) =>
  selectHashtag(state, hashtag)?.isHashtagFollower ?? false
