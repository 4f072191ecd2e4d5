/*
 * Declares the calls about users: profiles, statistics, reviews, followers, blocking, the
 * signed-in user's identity and phone verification, and a password check. Paths with self concern
 * the signed-in user, while the others name a user by the id in the path. Phone verification runs
 * from smsVerification through sendSms or callPhone to verificationFinish, with one id in the
 * later paths. Following and blocking, and their opposites, are marked repeatable, so a lost
 * answer leads to one more attempt.
 */
import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { del, endpoint, get, post, put, query } from '../endpoint'

/**
 * userId goes into the path and the two flags become URL parameters. An undefined flag is left
 * out, while false is sent as false.
 */
interface ProfileQuery {
  userId: string
  includeCancelStats?: boolean
  includeMyCartInfo?: boolean
}

/**
 * Input of getReviewHistory: the user in the path, the rest as parameters that are left out when
 * undefined. A request for the first page therefore has no nextPageToken.
 */
interface ReviewsQuery {
  userId: string
  nextPageToken?: string
  starRatings?: api.StarRating
  /**
   * One number despite the plural name, so the key appears in the URL at most once.
   */
  feedbackOptionIds?: number
}

/**
 * Shared by followUser and unfollowUser, which read userId and nothing else.
 */
interface Follow {
  userId: string
  /** Not sent: the token says who follows. */
  currentUserId?: string
}

export const getUserSelf = endpoint({
  type: 'api/user/getUserSelf',
  request: () => get('/v1/users/self'),
  response: () => api.UserSelfResponse,
})

export const getUserProfile = endpoint({
  type: 'api/user/getUserProfile',
  request: ({ userId, includeCancelStats, includeMyCartInfo }: ProfileQuery) =>
    get(apiPath`/v1/users/${userId}`, { includeCancelStats, includeMyCartInfo }),
  response: () => api.UserProfileResponse,
})

export const getUserStats = endpoint({
  type: 'api/user/getUserStats',
  request: ({ userId }: { userId: string }) => get(apiPath`/v1/users/${userId}/stats`),
  response: () => api.UserStatsResponse,
})

export const getReviewsSummary = endpoint({
  type: 'api/user/getReviewsSummary',
  request: ({ userId }: { userId: string }) => get(apiPath`/v1/users/${userId}/reviews/summary`),
  response: () => api.GetUserReviewSummaryResponse,
})

export const getReviewHistory = endpoint({
  type: 'api/user/getReviewHistory',
  request: ({ userId, nextPageToken, starRatings, feedbackOptionIds }: ReviewsQuery) =>
    get(apiPath`/v1/users/${userId}/reviews`, { nextPageToken, starRatings, feedbackOptionIds }),
  response: () => api.GetUserReviewHistoryResponse,
})

export const getUserFollowers = endpoint({
  type: 'api/user/getUserFollowers',
  // The path says whose followers are wanted, and the message carries the rest of the request.
  request: ({ userId, request }: { userId: string; request: api.GetFollowersRequest }) =>
    query(apiPath`/v1/users/${userId}/get_followers`, request),
  response: () => api.GetFollowersResponse,
})

export const getUserFollowings = endpoint({
  type: 'api/user/getUserFollowings',
  request: ({ userId, request }: { userId: string; request: api.GetFollowingsRequest }) =>
    query(apiPath`/v1/users/${userId}/get_followings`, request),
  response: () => api.GetFollowingsResponse,
})

export const getUserFollowerList = endpoint({
  type: 'api/user/getUserFollowerList',
  // Reads the signed-in user's own list, whereas getUserFollowers takes a userId. The default {}
  // allows a call without an argument, since destructuring undefined would throw.
  request: ({ pageToken }: { pageToken?: string } = {}) => get('/v1/users/self/follower_ids', { pageToken }),
  response: () => api.UserListResponse,
})

export const getUserFollowingList = endpoint({
  type: 'api/user/getUserFollowingList',
  // As in getUserFollowerList, a call without an argument sends no pageToken.
  request: ({ pageToken }: { pageToken?: string } = {}) => get('/v1/users/self/following_ids', { pageToken }),
  response: () => api.UserListResponse,
})

export const followUser = endpoint({
  type: 'api/user/followUser',
  // The id goes out twice, as userId in the path and as userID in the message. Both come from the
  // same argument, so they cannot differ.
  request: ({ userId }: Follow) => post(apiPath`/v1/users/${userId}/follow`, new api.FollowRequest({ userID: userId })),
  response: () => api.PostUserFollowResponse,
  isRepeatable: true,
})

export const unfollowUser = endpoint({
  type: 'api/user/unfollowUser',
  // Uses the path that followUser posts to, again with the id in the message as well, but in a
  // class of its own.
  request: ({ userId }: Follow) =>
    del(apiPath`/v1/users/${userId}/follow`, new api.UnFollowRequest({ userID: userId })),
  response: () => api.Empty,
  isRepeatable: true,
})

export const blockUser = endpoint({
  type: 'api/user/blockUser',
  // Blocking, unblocking and getIsUserBlocked share one path, so the method alone decides: post
  // blocks, del unblocks and get asks.
  request: ({ userId }: { userId: string }) =>
    post(apiPath`/v1/users/${userId}/block`, new api.BlockRequest({ userID: userId })),
  response: () => api.BlockResponse,
  isRepeatable: true,
})

export const unblockUser = endpoint({
  type: 'api/user/unblockUser',
  request: ({ userId }: { userId: string }) =>
    del(apiPath`/v1/users/${userId}/block`, new api.UnBlockRequest({ userID: userId })),
  response: () => api.UnBlockResponse,
  isRepeatable: true,
})

export const getIsUserBlocked = endpoint({
  type: 'api/user/getIsUserBlocked',
  request: ({ userId }: { userId: string }) => get(apiPath`/v1/users/${userId}/block`),
  response: () => api.IsBlockUserResponse,
})

export const updateUserIdentity = endpoint({
  type: 'api/user/updateUserIdentity',
  // Only the request is sent as the message; savedEmail is here for shown to read.
  request: ({ request }: { request: api.UpdateIdentityRequest; savedEmail: string }) =>
    put('/v1/users/self/identity', request),
  response: () => api.UpdateIdentityResponse,
  // A checksum of the saved e-mail goes out in If-Match, so the backend refuses the update when
  // that e-mail has changed since the user saw it. The object's shape is part of what is compared,
  // so the key must stay email.
  shown: ({ savedEmail }) => ({ email: savedEmail }),
})

export const smsVerification = endpoint({
  type: 'api/user/smsVerification',
  // Sends no message, whereas the sign-up operation of the same name takes a CreateSmsRequest.
  request: () => post('/v1/users/self/sms/verification'),
  response: () => api.SmsVerificationResponse,
})

export const updateSmsVerification = endpoint({
  type: 'api/user/updateSmsVerification',
  request: ({ id, data }: { id: number; data: api.UpdateSmsVerificationRequest }) =>
    put(apiPath`/v1/users/self/sms/verification/${id}`, data),
  response: () => api.Empty,
})

export const sendSms = endpoint({
  type: 'api/user/sendSms',
  request: ({ id }: { id: number }) => post(apiPath`/v1/users/self/sms/verification/${id}/send`),
  response: () => api.Empty,
})

export const verificationFinish = endpoint({
  type: 'api/user/verificationFinish',
  // The code travels in the field captcha, in the same message class as at sign-up, but the answer
  // here is empty.
  request: ({ id, code }: { id: number; code: string }) =>
    post(apiPath`/v1/users/self/sms/verification/${id}/finish`, new api.CreateSmsUserRequest({ captcha: code })),
  response: () => api.Empty,
})

export const callPhone = endpoint({
  type: 'api/user/callPhone',
  request: ({ id }: { id: number }) => post(apiPath`/v1/users/self/sms/verification/${id}/send/phone`),
  response: () => api.Empty,
})

export const generateImagePreviews = endpoint({
  type: 'api/user/generateImagePreviews',
  request: () => post('/v1/users/self/share_previews'),
  response: () => api.PostUserSharePreviewsResponse,
})

export const checkPasswordStrength = endpoint({
  type: 'api/user/checkPasswordStrength',
  request: (message: api.PostUserPasswordStrengthRequest) => query('/v1/users/password_strength', message),
  response: () => api.PostUserPasswordStrengthResponse,
})
