import { api } from '../../src/schema/api.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { getItem } from '../items/items.ts'
import { requireNoBlock } from '../users/blocks.ts'
import { deleteComment, listComments, postComment, reportComment } from './commentActions.ts'
import { tellOfComment } from './commentNews.ts'
import { COMMENT_TABLES } from './comments.ts'
import { seedComments } from './sampleComments.ts'

export const commentsFeature: Feature = {
  tables: COMMENT_TABLES,
  seed: seedComments,

  routes: [
    routeWithBody(
      'POST /v1/item/{itemId}/get_comments',
      api.GetCommentsRequest,
      api.GetCommentsResponse,
      (call, request) => listComments(call, getItem(call.db, call.params.itemId).id, request),
    ),

    routeWithBody('POST /v1/item/{itemId}/comments', api.AddCommentRequest, api.AddCommentResponse, (call, request) => {
      const item = getItem(call.db, call.params.itemId)
      requireNoBlock(call.db, call.requireUser(), item.sellerId, 'You can’t comment on this person’s items.')
      const answer = postComment(call, item.id, request)
      tellOfComment(call.db, item)
      return answer
    }),

    route('DELETE /v1/item/{itemId}/comments/{commentId}', api.DeleteCommentResponse, (call) =>
      deleteComment(call, call.params.itemId, call.params.commentId),
    ),

    route('POST /v1/item/{itemId}/comments/{commentId}/report', api.ReportCommentResponse, (call) =>
      reportComment(call, call.params.itemId, call.params.commentId),
    ),
  ],
}
