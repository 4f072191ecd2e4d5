/*
 * Reads, adds, deletes and reports the comments on an item. The ids go into the path and the rest
 * into the body. Deleting and reporting may be sent again when the answer gets lost.
 */
import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { del, endpoint, post, query } from '../endpoint'

/**
 * What deleting and reporting have in common; only the class of the body differs.
 */
type OneComment<Request> = { itemId: string; commentId: string; request: Request }

export const getComments = endpoint({
  type: 'api/comments/getComments',
  request: ({ id, request }: { id: string; request: api.GetCommentsRequest }) =>
    query(apiPath`/v1/item/${id}/get_comments`, request),
  response: () => api.GetCommentsResponse,
})

export const addComment = endpoint({
  type: 'api/comments/addComment',
  // Unlike the two writes below, this isn't marked repeatable: a repeated add isn't known to
  // change nothing.
  request: ({ itemId, request }: { itemId: string; request: api.AddCommentRequest }) =>
    post(apiPath`/v1/item/${itemId}/comments`, request),
  response: () => api.AddCommentResponse,
})

export const deleteComment = endpoint({
  type: 'api/comments/deleteComment',
  // A DELETE with a body: `request` goes along with the two ids in the path.
  request: ({ itemId, commentId, request }: OneComment<api.DeleteCommentRequest>) =>
    del(apiPath`/v1/item/${itemId}/comments/${commentId}`, request),
  response: () => api.DeleteCommentResponse,
  isRepeatable: true,
})

export const reportComment = endpoint({
  type: 'api/comments/reportComment',
  request: ({ itemId, commentId, request }: OneComment<api.ReportCommentRequest>) =>
    post(apiPath`/v1/item/${itemId}/comments/${commentId}/report`, request),
  response: () => api.ReportCommentResponse,
  isRepeatable: true,
})
