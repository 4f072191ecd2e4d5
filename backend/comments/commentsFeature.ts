import { api } from '../../src/schema/api.ts'
import { PAGE_SIZE, paginate } from '../frame/paging.ts'
import { badInput, notYours } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { now } from '../frame/time.ts'
import { getItem } from '../items/items.ts'
import { fileReport } from '../support/reports.ts'
import { requireGoodStanding } from '../users/standing.ts'
import {
  COMMENT_TABLES,
  commentsOf,
  createComment,
  eraseComment,
  getComment,
  isVisible,
  toComment,
} from './comments.ts'
import { seedComments } from './sampleComments.ts'

const { STATE_DELETED_BY_AUTHOR, STATE_DELETED_BY_ADMIN } = api.Comment.State
const MAX_LENGTH = 200

export const commentsFeature: Feature = {
  tables: COMMENT_TABLES,
  seed: seedComments,

  routes: [
    routeWithBody(
      'POST /v1/item/{itemId}/get_comments',
      api.GetCommentsRequest,
      api.GetCommentsResponse,
      (call, { pageToken, pageSize }) => {
        const item = getItem(call.db, call.params.itemId)
        const { rows, next } = paginate(call.db, {
          list: `comments on ${item.id}`,
          token: pageToken,
          filter: null,
          size: pageSize > 0 ? Math.min(pageSize, PAGE_SIZE) : PAGE_SIZE,
          rows: () => commentsOf(call.db, item.id),
          keyOf: ({ id }) => [-id],
        })
        return {
          comments: rows.map((comment) => toComment(call, comment)),
          nextPageToken: next,
          totalComments: item.commentCount,
        }
      },
    ),

    routeWithBody('POST /v1/item/{itemId}/comments', api.AddCommentRequest, api.AddCommentResponse, (call, request) => {
      const authorId = call.requireUser()
      requireGoodStanding(call, authorId, 'sending')
      const item = getItem(call.db, call.params.itemId)
      const text = request.comment?.body?.string.trim() ?? ''
      if (!text || text.length > MAX_LENGTH) throw badInput(`A comment has 1 to ${MAX_LENGTH} characters.`)
      return { comment: toComment(call, createComment(call.db, { itemId: item.id, authorId, text, created: now() })) }
    }),

    route('DELETE /v1/item/{itemId}/comments/{commentId}', api.DeleteCommentResponse, (call) => {
      const { db, params } = call
      const userId = call.requireUser()
      const comment = getComment(db, params.itemId, params.commentId)
      const isAuthor = comment.authorId === userId
      if (!isAuthor && getItem(db, comment.itemId).sellerId !== userId) {
        throw notYours('Only its author or the seller can delete a comment.')
      }
      const state = isAuthor ? STATE_DELETED_BY_AUTHOR : STATE_DELETED_BY_ADMIN
      return { comment: toComment(call, isVisible(comment) ? eraseComment(db, comment, state) : comment) }
    }),

    route('POST /v1/item/{itemId}/comments/{commentId}/report', api.ReportCommentResponse, (call) => {
      const userId = call.requireUser()
      const comment = getComment(call.db, call.params.itemId, call.params.commentId)
      if (comment.authorId === userId) throw badInput('You can’t report your own comment.')
      fileReport(call.db, {
        userId,
        typeId: api.ContactRequest.TypeId.COMMENT,
        itemId: comment.itemId,
        commentId: String(comment.id),
        text: comment.text,
      })
      return { comment: toComment(call, comment) }
    }),
  ],
}
