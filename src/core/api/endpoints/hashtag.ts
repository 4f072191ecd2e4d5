/*
 * Reads hashtags and their content, follows and pins them, and handles the comments on them. The
 * hashtag is part of the path in most calls, and `apiPath` encodes it there. Writes that set a
 * state, such as following or pinning, may be sent again when their answer gets lost; viewing and
 * adding a comment may not.
 */
import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { del, endpoint, get, post, query } from '../endpoint'

export const relatedHashtags = endpoint({
  type: 'api/getRelatedHashtags',
  request: ({ request }: { request: api.GetRelatedHashtagsRequest }) => query('/v1/hashtag/get_related', request),
  response: () => api.GetRelatedHashtagsResponse,
})

export const getHashtagSummary = endpoint({
  type: 'api/hashtag/getHashtagSummary',
  // Any character that would end the path segment is encoded: a slash in the hashtag becomes `%2F`
  // and a question mark `%3F`.
  request: ({ hashtag }: { hashtag: string }) => get(apiPath`/v1/hashtag/${hashtag}/summary`),
  response: () => api.GetHashtagSummaryResponse,
})

export const followHashtag = endpoint({
  type: 'api/hashtag/follow',
  // Following twice leaves the hashtag followed, which is why this may be repeated.
  request: ({ hashtag }: { hashtag: string }) => post(apiPath`/v1/hashtag/${hashtag}/follow`),
  response: () => api.Empty,
  isRepeatable: true,
})

export const unFollowHashtag = endpoint({
  type: 'api/hashtag/unfollow',
  // A POST to a route of its own and not a DELETE on the follow route.
  request: ({ hashtag }: { hashtag: string }) => post(apiPath`/v1/hashtag/${hashtag}/unfollow`),
  response: () => api.Empty,
  isRepeatable: true,
})

export const getFollowingHashtags = endpoint({
  type: 'api/hashtag/getFollowingHashtags',
  // The argument is the request message itself, not an object around it as in `relatedHashtags`.
  request: (request: api.GetFollowingHashtagsRequest) => query('/v1/hashtag/get_following', request),
  response: () => api.GetFollowingHashtagsResponse,
})

export const pinFollowingHashtag = endpoint({
  type: 'api/hashtag/pinFollowingHashtag',
  request: ({ hashtag }: { hashtag: string }) => post(apiPath`/v1/hashtag/${hashtag}/pin`),
  response: () => api.Empty,
  isRepeatable: true,
})

export const unPinFollowingHashtag = endpoint({
  type: 'api/hashtag/unPinFollowingHashtag',
  request: ({ hashtag }: { hashtag: string }) => post(apiPath`/v1/hashtag/${hashtag}/unpin`),
  response: () => api.Empty,
  isRepeatable: true,
})

export const viewFollowingHashtag = endpoint({
  type: 'api/hashtag/viewFollowingHashtag',
  // The one write on a hashtag itself that isn't marked repeatable, so a view whose answer gets
  // lost isn't sent again.
  request: ({ hashtag }: { hashtag: string }) => post(apiPath`/v1/hashtag/${hashtag}/view`),
  response: () => api.Empty,
})

export const getHashtagContent = endpoint({
  type: 'api/hashtag/getHashtagContent',
  request: ({ hashtag }: { hashtag: string }) => get(apiPath`/v1/hashtag/${hashtag}/content`),
  response: () => api.GetHashtagContentResponse,
})

/**
 * Like the type for comments on items, with the hashtag in place of the item id.
 */
type OneComment<Request> = { hashtag: string; commentId: string; request: Request }

/**
 * The comment calls share their request and answer classes with those on items. `addComment`,
 * `deleteComment` and `reportComment` even have the same names there, so a module that uses both
 * has to rename one; their action types differ.
 */
export const getHashtagComments = endpoint({
  type: 'api/hashtag/getHashtagComments',
  request: ({ hashtag, request }: { hashtag: string; request: api.GetCommentsRequest }) =>
    query(apiPath`/v1/hashtag/${hashtag}/get_comments`, request),
  response: () => api.GetCommentsResponse,
})

export const addComment = endpoint({
  type: 'api/hashtag/addComment',
  request: ({ hashtag, request }: { hashtag: string; request: api.AddCommentRequest }) =>
    post(apiPath`/v1/hashtag/${hashtag}/comments`, request),
  response: () => api.AddCommentResponse,
})

export const deleteComment = endpoint({
  type: 'api/hashtag/deleteComment',
  // The body goes with the DELETE, beside the hashtag and the comment id in the path.
  request: ({ hashtag, commentId, request }: OneComment<api.DeleteCommentRequest>) =>
    del(apiPath`/v1/hashtag/${hashtag}/comments/${commentId}`, request),
  response: () => api.DeleteCommentResponse,
  isRepeatable: true,
})

export const reportComment = endpoint({
  type: 'api/hashtag/reportComment',
  request: ({ hashtag, commentId, request }: OneComment<api.ReportCommentRequest>) =>
    post(apiPath`/v1/hashtag/${hashtag}/comments/${commentId}/report`, request),
  response: () => api.ReportCommentResponse,
  isRepeatable: true,
})
