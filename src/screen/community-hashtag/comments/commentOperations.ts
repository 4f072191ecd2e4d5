/*
 * Builds the requests that load, post, delete and report comments of a hashtag. Posting is a thunk
 * of its own because it may have to load the first page again; the others wrap a single endpoint.
 * None writes to the store itself: `hashtagSlice` reacts to the endpoints' actions.
 */
import { addComment, deleteComment, getHashtagComments, reportComment } from '@/core/api/endpoints/hashtag'
import { postOnce } from '@/core/comment/postOnce'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { isLoading } from '@/core/store/loadable'
import { api } from '@/schema/api'
import { selectHashtag } from '../hashtagSlice'

const PAGE_SIZE = 10

export const loadComments = (hashtag: string, pageToken?: string) =>
  getHashtagComments({ hashtag, request: new api.GetCommentsRequest({ pageToken, pageSize: PAGE_SIZE, sortOrder: 0 }) })

export const postHashtagComment = createAsyncThunk(
  'hashtag/postHashtagComment',
  async ({ hashtag, text }: { hashtag: string; text: string }, context) => {
    const { dispatch, getState } = context
    const request = api.AddCommentRequest.fromObject({ comment: { body: { string: text } } })
    // Awaited before the state is read, so that the check below sees the list as it is after the
    // post.
    await postOnce(context, text, addComment({ hashtag, request }), loadComments(hashtag))
    // A first page that is still under way lacks the new comment, and after a failed one it has no list to stand in.
    const list = selectHashtag(getState(), hashtag)?.commentContent
    // Not awaited, so the post counts as done without waiting for the reload.
    if (isLoading(list) || list?.status === 'failed') dispatch(loadComments(hashtag))
  },
)

/**
 * The slice finds the row by the outer `commentId`, so it is needed beside the one in the request.
 */
export const deleteHashtagComment = (hashtag: string, commentId: string) =>
  deleteComment({ hashtag, commentId, request: new api.DeleteCommentRequest({ commentId }) })

export const reportHashtagComment = (hashtag: string, commentId: string) =>
  reportComment({ hashtag, commentId, request: new api.ReportCommentRequest({ commentId }) })
