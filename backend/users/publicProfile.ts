/*
 * Answers two routes about a person, the full profile and the stats, for a viewer who may be
 * signed out. The profile route loads the user first, which refuses an unknown id, and then adds
 * what depends on the pair of viewer and user: cart facts, shared orders, the bell hint and a
 * banner. Reading a profile can also write, because the bell hint marks itself as shown.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { route, type Viewer } from '../frame/routing.ts'
import { counted, plain } from '../frame/texts.ts'
import { DAY, now } from '../frame/time.ts'
import { selectItems } from '../items/items.ts'
import { wantsNotification, wantsSellerUpdates } from '../notifications/notificationSettings.ts'
import { hasBlocked } from './blocks.ts'
import { mayBuyFrom } from './standing.ts'
import { toUser, toUserBadges, toUserProfile } from './userMessages.ts'
import { changeUser, getUser, type UserRow } from './users.ts'

/**
 * Undefined for a signed-out viewer, and when a block or the seller's suspension rules out buying.
 * The route spreads the result into the profile, so undefined simply adds no fields.
 */
function cartFactsOf({ db, url, userId }: Viewer, sellerId: number) {
  if (userId === undefined || !mayBuyFrom(db, userId, sellerId)) return undefined
  const items = selectItems(
    db,
    'WHERE sellerId = ? AND status = ? AND id IN (SELECT itemId FROM cart_entries WHERE userId = ?)',
    sellerId,
    api.Item.Status.ON_SALE,
    userId,
  )
  return { numberOfItemsInMyCart: items.length, bundleBannerItemPhotoUrl: url(items[0]?.photos[0] ?? '') }
}

/**
 * The first case that fits wins: a deleted account, then the viewer's own block, then switched-off
 * notifications. Only blocks made by the viewer are looked up, so somebody who was blocked by this
 * user gets no banner that says so.
 */
function bannerOf({ db, userId }: Viewer, user: UserRow) {
  const banner = (title: string, message: string, rest?: Partial<api.UserProfileInfoBanner>) =>
    new api.UserProfileInfoBanner({ isVisible: true, title, message, ...rest })
  if (user.isDeleted) return banner('This account was deleted', 'Its owner has left Vendaro.')
  if (userId === undefined) return undefined
  if (hasBlocked(db, userId, user.id))
    return banner(
      `You blocked ${user.name}`,
      'You can’t message, follow, or buy from each other. An order you share keeps its chat.',
    )
  // The last banner needs both conditions: updates from this seller are wanted, while the viewer's
  // general setting for pushes about followed sellers' items is off.
  if (!wantsSellerUpdates(db, userId, user.id) || wantsNotification(db, userId, 'Type_PUSH_FOLLOW_ITEMS'))
    return undefined
  return banner('These notifications are off', `Turn them on to hear when ${user.name} lists something new.`, {
    ctaText: 'Open notification settings',
    action: api.UserProfileInfoBanner.ActionKind.MANAGE_NOTIFICATION_SETTINGS,
  })
}

/**
 * Points the viewer to the bell, once, on the profile of somebody whom they have followed for a day or longer. Right
 * after following, a sheet asks instead.
 */
function takeBellHint(db: Database, viewerId: number, user: UserRow) {
  const sql = 'SELECT count(*) FROM follows WHERE followerId = ? AND userId = ? AND created < ?'
  // A follow from 23 hours ago doesn't count yet and leaves the flag unset, so the hint can still
  // come on a later visit. The flag is set in the same call that returns the text, so it isn't
  // given twice.
  if (getUser(db, viewerId).knowsOfBell || db.number(sql, viewerId, user.id, now() - DAY) === 0) return undefined
  changeUser(db, viewerId, { knowsOfBell: true })
  return `Tap the bell to hear when ${user.name} lists something new.`
}

/**
 * The numbered placeholders let two ids fill both pairs, so purchases from this user and sales to
 * them are counted together. Without any, the field is left undefined instead of reading "0".
 */
function transactionHistoryOf({ db, userId }: Viewer, otherId: number) {
  const sql =
    "SELECT count(*) FROM orders WHERE state = 'completed' AND ((buyerId, sellerId) = (?1, ?2) OR (buyerId, sellerId) = (?2, ?1))"
  const count = db.number(sql, userId, otherId)
  return count > 0 ? plain(`${counted(count, 'completed order')} with you`) : undefined
}

export const publicProfileRoutes = [
  route('GET /v1/users/{userId}', api.UserProfileResponse, (call) => {
    const { db, userId, query } = call
    const user = getUser(db, call.params.userId)
    const cartFacts = query.get('includeMyCartInfo') === 'true' ? cartFactsOf(call, user.id) : undefined
    const profile = new api.UserProfile({ ...toUserProfile(call, user), ...cartFacts })
    const wantsUpdates = wantsSellerUpdates(db, userId, user.id)
    // Only profile screens ask for `includeCancelStats`, and only they show the bell.
    const mayHint = userId !== undefined && !wantsUpdates && query.get('includeCancelStats') === 'true'
    return {
      user: toUser(call, user),
      profile,
      transactionHistory: transactionHistoryOf(call, user.id),
      enabledNotificationForUpdates: wantsUpdates,
      isEnableNotificationButtonVisible: profile.isFollowing,
      messageToEncourageTurningOnNotification: mayHint ? takeBellHint(db, userId, user) : undefined,
      infoBanner: bannerOf(call, user),
    }
  }),

  route('GET /v1/users/{userId}/stats', api.UserStatsResponse, (call) => {
    const profile = toUserProfile(call, getUser(call.db, call.params.userId))
    return { badges: toUserBadges(call, profile), cancelStats: profile.cancelStats }
  }),
]
