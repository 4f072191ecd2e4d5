import { addComment, deleteComment, getComments, reportComment } from '@/core/api/endpoints/comments'
import { postOnce } from '@/core/comment/postOnce'
import { refreshItemDetails } from '@/core/item/itemOperations'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'

const PAGE_SIZE = 10

type OneComment = { itemId: string; commentId: string }

export const loadComments = (itemId: string, pageToken?: string) =>
  getComments({ id: itemId, request: new api.GetCommentsRequest({ pageToken, pageSize: PAGE_SIZE, sortOrder: 0 }) })

export const postItemComment = createAsyncThunk(
  'publicComments/postItemComment',
  async ({ itemId, text }: { itemId: string; text: string }, context) => {
    const { dispatch, getState } = context
    const request = api.AddCommentRequest.fromObject({ comment: { body: { string: text } } })
    await postOnce(context, text, addComment({ itemId, request }), loadComments(itemId))
    dispatch(refreshItemDetails(itemId))
    if (getState().publicComments.itemId === itemId) dispatch(loadComments(itemId))
  },
)

export const deleteItemComment = createAsyncThunk(
  'publicComments/deleteItemComment',
  async ({ itemId, commentId }: OneComment, { dispatch }) => {
    await dispatch(deleteComment({ itemId, commentId, request: new api.DeleteCommentRequest({ commentId }) })).unwrap()
    dispatch(refreshItemDetails(itemId))
  },
)

export const reportItemComment = createAsyncThunk(
  'publicComments/reportItemComment',
  async ({ itemId, commentId }: OneComment, { dispatch }) => {
    await dispatch(reportComment({ itemId, commentId, request: new api.ReportCommentRequest({ commentId }) })).unwrap()
    dispatch(refreshItemDetails(itemId))
  },
)
