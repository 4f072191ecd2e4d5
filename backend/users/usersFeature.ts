/*
 * Joins the user code into one feature with its tables, sample data, controls and routes. The
 * routes for the viewer's own account take the id from `requireUser` and build their answers with
 * the same helpers as the public profile, adding private facts such as email and balance. The
 * onboarding and rewards routes don't call `requireUser`, so they work with a `userId` that may be
 * undefined.
 */
import { api } from '../../src/schema/api.ts'
import { type Feature, route } from '../frame/routing.ts'
import { isInProgress, ordersOf } from '../orders/orders.ts'
import { todoCountsOf } from '../orders/todos.ts'
import { balanceOf, couponsOf, toCoupon } from '../wallet/wallet.ts'
import { BLOCK_TABLES } from './blocks.ts'
import { publicProfileRoutes } from './publicProfile.ts'
import { seedUsers } from './sampleUsers.ts'
import { userControls } from './userControls.ts'
import { toUser, toUserBadges, toUserProfile } from './userMessages.ts'
import { getUser, USER_TABLES } from './users.ts'

const { Eligibility_ELIGIBLE, Eligibility_INELIGIBLE } = api.UserOnboardingProfile.Eligibility

/**
 * Points aren't stored but counted anew from completed orders, so a change here changes past
 * earnings too. An order counts for its buyer and its seller alike: two purchases and one sale
 * give 150.
 */
const POINTS_PER_ORDER = 50

export const usersFeature: Feature = {
  tables: USER_TABLES + BLOCK_TABLES,
  seed: seedUsers,
  controls: userControls,

  routes: [
    route('GET /v1/users/self', api.UserSelfResponse, (call) => {
      const user = getUser(call.db, call.requireUser())
      // A missing phone number is sent as an empty string, so `confirmedSMS` is taken from the
      // column itself.
      const self = new api.UserSelf({
        email: user.email,
        phoneNumber: user.phoneNumber ?? '',
        confirmedSMS: user.phoneNumber !== null,
        currentBalance: new api.Balance({ currentTotal: balanceOf(call.db, user.id) }),
        ivCode: user.invitationCode,
      })
      return { user: toUser(call, user), profile: toUserProfile(call, user), self }
    }),

    ...publicProfileRoutes,

    route('GET /v1/profile', api.GetProfileResponse, (call) => {
      const { db } = call
      const user = getUser(db, call.requireUser())
      // Built once and used for both the answer and the badges, so that its queries don't run
      // twice.
      const userProfile = toUserProfile(call, user)
      return {
        user: toUser(call, user),
        userProfile,
        badges: toUserBadges(call, userProfile),
        coupons: couponsOf(db, user.id).map(toCoupon),
        currentBalance: new api.Balance({ currentTotal: balanceOf(db, user.id) }),
        hasInProgressSales: ordersOf(db, user.id, 'seller').some(isInProgress),
        todoActionCounts: todoCountsOf(db, user.id),
      }
    }),

    route('GET /v1/me/onboarding_profile', api.GetUserOnboardingProfileResponse, ({ db, userId }) => {
      // Eligible means that the step is still to be done: after the first listing, `newLister`
      // turns ineligible. The item's status doesn't matter, so a sold item counts as well.
      const until = (hasDone: boolean) => (hasDone ? Eligibility_INELIGIBLE : Eligibility_ELIGIBLE)
      // The check for undefined comes before `getUser`, which refuses when it finds no row. A
      // signed-out viewer thus counts as not having made an offer.
      const profile = new api.UserOnboardingProfile({
        newLister: until(db.number('SELECT count(*) FROM items WHERE sellerId = ?', userId) > 0),
        offer: until(userId !== undefined && getUser(db, userId).hasMadeOffer),
      })
      return { profile }
    }),

    route('GET /v1/rewards/points_balance', api.GetPointsBalanceResponse, ({ db, userId }) => ({
      balance:
        POINTS_PER_ORDER *
        db.number("SELECT count(*) FROM orders WHERE ? IN (buyerId, sellerId) AND state = 'completed'", userId),
    })),

    route('GET /v1/rewards/is_targeted_user', api.RewardsIsTargetedUserResponse, ({ userId }) =>
      userId === undefined ? {} : { isTargetedUser: true, webRewardsMvpVariant: 4 },
    ),
  ],
}
