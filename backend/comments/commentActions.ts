import { api } from '../../src/schema/api.ts'
import { PAGE_SIZE, paginate } from '../frame/paging.ts'
import { badInput, notYours } from '../frame/refusal.ts'
import type { Call } from '../frame/routing.ts'
import { now } from '../frame/time.ts'
import { findItem } from '../items/items.ts'
import { fileReport } from '../support/reports.ts'
import { requireGoodStanding } from '../users/standing.ts'
import { commentsOf, createComment, eraseComment, getComment, isVisible, toComment } from './comments.ts'

const { STATE_DELETED_BY_AUTHOR, STATE_DELETED_BY_ADMIN } = api.Comment.State
const MAX_LENGTH = 200

export function listComments(call: Call, threadId: string, { pageToken, pageSize }: api.GetCommentsRequest) {
  const { rows, next, all } = paginate(call.db, {
    list: `comments on ${threadId}`,
    token: pageToken,
    filter: null,
    size: pageSize > 0 ? Math.min(pageSize, PAGE_SIZE) : PAGE_SIZE,
    rows: () => commentsOf(call.db, threadId),
    keyOf: ({ id }) => [-id],
  })
  return {
    comments: rows.map((comment) => toComment(call, comment)),
    nextPageToken: next,
    totalComments: all.filter(isVisible).length,
  }
}

export function postComment(call: Call, threadId: string, request: api.AddCommentRequest) {
  const authorId = call.requireUser()
  requireGoodStanding(call, authorId, 'sending')
  const text = request.comment?.body?.string.trim() ?? ''
  if (!text || text.length > MAX_LENGTH) throw badInput(`A comment has 1 to ${MAX_LENGTH} characters.`)
  return { comment: toComment(call, createComment(call.db, { threadId, authorId, text, created: now() })) }
}

/** For its author, and on an item also for the seller. */
export function deleteComment(call: Call, threadId: string, commentId: string) {
  const { db } = call
  const userId = call.requireUser()
  const comment = getComment(db, threadId, commentId)
  const isAuthor = comment.authorId === userId
  if (!isAuthor && findItem(db, threadId)?.sellerId !== userId) throw notYours('This comment isn’t yours to delete.')
  const state = isAuthor ? STATE_DELETED_BY_AUTHOR : STATE_DELETED_BY_ADMIN
  return { comment: toComment(call, isVisible(comment) ? eraseComment(db, comment, state) : comment) }
}

export function reportComment(call: Call, threadId: string, commentId: string) {
  const userId = call.requireUser()
  const comment = getComment(call.db, threadId, commentId)
  if (comment.authorId === userId) throw badInput('You can’t report your own comment.')
  fileReport(call.db, {
    userId,
    typeId: api.ContactRequest.TypeId.COMMENT,
    itemId: threadId,
    commentId: String(comment.id),
    text: comment.text,
  })
  return { comment: toComment(call, comment) }
}
