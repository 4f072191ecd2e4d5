/*
 * Turns user rows into the messages that the API sends: a short user, a full profile and a list of
 * badges. The profile depends on the viewer as well as on the user, and is put together from the
 * row and a series of counting queries. Badges are read from a finished profile, so
 * `toUserProfile` has to run first and its result is passed on.
 */
import { api } from '../../src/schema/api.ts'
import type { Viewer } from '../frame/routing.ts'
import { cancelStatsOf } from '../orders/cancelRules.ts'
import { art } from '../pictures/addresses.ts'
import { isBlockedBetween } from './blocks.ts'
import { isTopRated, ratingsOf, type UserRow } from './users.ts'

const { ON_SALE, TRADING, SOLD_OUT } = api.Item.Status

const Check = api.KycRequestVerificationStatus
const { REQUESTED, IN_PROGRESS, FAILED, VERIFIED } = api.KycVerificationStatus

/**
 * A status without an entry gives undefined, so the profile then carries no KYC status. Three
 * different failures become the one `FAILED`.
 */
const KYC_STATUSES: Partial<Record<api.KycRequestVerificationStatus, api.KycVerificationStatus>> = {
  [Check.KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_REQUIRED]: REQUESTED,
  [Check.KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_IN_PROGRESS]: IN_PROGRESS,
  [Check.KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_SUCCESS]: VERIFIED,
  [Check.KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_FAILED]: FAILED,
  [Check.KYC_REQUEST_VERIFICATION_STATUS_DOC_VALIDATION_FAILED]: FAILED,
  [Check.KYC_REQUEST_VERIFICATION_STATUS_DOC_VALIDATION_SUSPENDED]: FAILED,
}

export function toUser({ url }: Viewer, user: UserRow) {
  return new api.User({ id: String(user.id), name: user.name, photoUrl: url(user.photo) })
}

export function toUserProfile({ db, userId }: Viewer, user: UserRow) {
  // The profile owner's id fills the first placeholder and `values` fill the rest in order, so a
  // clause has to name the owner first. That is why `isFollowing` asks for `userId` before
  // `followerId`: the owner is the one followed, the viewer the follower.
  const count = (from: string, ...values: (number | undefined)[]) =>
    db.number(`SELECT count(*) FROM ${from}`, user.id, ...values)
  const phoneVerified = user.phoneNumber !== null
  // The viewer decides the KYC status, `isFollowing` and `isFollowable`. Somebody on their own
  // profile sees a failed check and can't follow; anybody else gets undefined for the same failed
  // check.
  return new api.UserProfile({
    id: String(user.id),
    introduction: user.introduction,
    created: user.created,
    // A bundle's items already count by themselves.
    numSellItems: count(
      "items WHERE sellerId = ? AND status IN (?, ?, ?) AND bundledItemIds = '[]'",
      ...[ON_SALE, TRADING, SOLD_OUT],
    ),
    numSellerItemsCompleted: count("orders WHERE sellerId = ? AND state = 'completed'"),
    ratings: ratingsOf(db, user.id),
    emailVerified: user.isEmailVerified,
    phoneVerified,
    // Others see that somebody is verified, but not who has failed.
    kycVerificationStatus:
      userId === user.id || user.isIdentityVerified ? KYC_STATUSES[user.identityStatus] : undefined,
    facebookVerified: count(`provider_accounts WHERE userId = ? AND provider = 'facebook'`) > 0,
    hasCompletedVerifications: user.isEmailVerified && phoneVerified && user.isIdentityVerified,
    isFollowing: count('follows WHERE userId = ? AND followerId = ?', userId) > 0,
    isFollowable: userId !== user.id && !user.isDeleted && !isBlockedBetween(db, userId, user.id),
    followingCount: count('follows WHERE followerId = ?'),
    followerCount: count('follows WHERE userId = ?'),
    cancelStats: new api.SellerCancelStats(cancelStatsOf(db, user.id)),
    hasCustomProfileImage: user.photo !== '',
  })
}

export function toUserBadges({ db, url }: Viewer, profile: api.UserProfile) {
  const badge = (badgeName: string, picture: string, attained: boolean) =>
    new api.UserBadge({ badgeName, imageUrl: url(art(picture)), attained })
  // Badges that aren't attained are sent too, with `attained` false. "Top rated" runs its own
  // query, since `profile.ratings` also counts what the user got as a buyer: seller ratings of 5,
  // 5, 4, 4 and 4 average 4.4 and miss the 4.5.
  return [
    badge('Verified', 'spot-shield', profile.hasCompletedVerifications),
    badge('Top rated', 'spot-thumb', isTopRated(db, profile.id)),
    badge('Seasoned seller', 'spot-parcel', profile.numSellerItemsCompleted >= 3),
  ]
}
