import { createSlice, isAnyOf } from '@reduxjs/toolkit'
import { addComment, deleteComment, getComments, reportComment } from '@/core/api/endpoints/comments'
import { emptyPagedList, faceOf, type PagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'
import { isNotEmptyOrNil } from '@/util/values'

/** One list serves all items: that of the item whose first page was asked for last. */
type PublicCommentsState = { itemId?: string; list: PagedList<api.Comment> }

const initialState: PublicCommentsState = { list: emptyPagedList() }

export const publicCommentsSlice = createSlice({
  name: 'publicComments',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getComments.pending, (state, action) => {
        const { id, request } = action.meta.arg
        if (id !== state.itemId) {
          if (request.pageToken) return
          state.itemId = id
          state.list = emptyPagedList()
        }
        pageRequested(state.list, action, request.pageToken)
      })
      .addCase(getComments.fulfilled, (state, action) => {
        const { comments, nextPageToken } = action.payload
        pageArrived(state.list, action, { rows: comments, nextKey: nextPageToken }, ({ id }) => id)
      })
      .addCase(getComments.rejected, (state, action) => pageFailed(state.list, action))
      .addCase(addComment.fulfilled, ({ itemId, list }, { meta, payload: { comment } }) => {
        // Alone in a list that could not be loaded, it would look like the only comment.
        const isShown = itemId === meta.arg.itemId && ['rows', 'empty'].includes(faceOf(list))
        if (isShown && comment && !list.rows.some(({ id }) => id === comment.id)) list.rows.unshift(comment)
      })
      .addMatcher(isAnyOf(deleteComment.fulfilled, reportComment.fulfilled), ({ itemId, list }, { meta, payload }) => {
        const index = list.rows.findIndex(({ id }) => id === meta.arg.commentId)
        if (itemId === meta.arg.itemId && index >= 0 && isNotEmptyOrNil(payload.comment)) {
          list.rows[index] = payload.comment
        }
      })
  },
})

export const selectCommentList = ({ publicComments }: AppState, itemId: string) =>
  publicComments.itemId === itemId ? publicComments.list : initialState.list
