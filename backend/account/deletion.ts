/*
 * Answers whether an account can be deleted, and deletes it. Both routes ask `obstacleOf`: one
 * reports its reason, the other refuses with it. A deletion is first recorded with the user's
 * reason, then the user's items and offers are withdrawn, and last the personal data is wiped and
 * the sessions are ended.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { route, routeWithBody } from '../frame/routing.ts'
import { now } from '../frame/time.ts'
import { setItemStatus } from '../items/itemStatus.ts'
import { selectItems } from '../items/items.ts'
import { endOffer, type OfferRow } from '../offers/offers.ts'
import { isInProgress, listingOf, ordersOf } from '../orders/orders.ts'
import { hasPayoutUnderWay } from '../payouts/transfers.ts'
import { endSessions } from '../session/sessions.ts'
import { changeUser, FORMER_MEMBER } from '../users/users.ts'
import { balanceOf } from '../wallet/wallet.ts'

export const DELETION_TABLE = `
  CREATE TABLE account_deletions (
    userId INTEGER PRIMARY KEY, reason TEXT NOT NULL, comment TEXT NOT NULL, created TIME NOT NULL
  );`

/**
 * `forgetPerson` puts these names straight into its SQL, so each table needs a `userId` column,
 * and no name may come from a request. A new table with personal data belongs here too.
 */
const PERSONAL_TABLES = [
  'provider_accounts',
  'password_resets',
  'email_confirmations',
  'addresses',
  'payment_methods',
  'bank_accounts',
  'payout_cards',
  'phone_verifications',
  'push_tokens',
  'likes',
  'cart_entries',
  'item_views',
  'savedSearches',
  'hashtagFollows',
  'seller_updates',
  'drafts',
  'goals',
]

/**
 * Gives the first reason against a deletion, or undefined if there is none. A user with both an
 * open order and a balance hears of the order first.
 */
function obstacleOf(db: Database, userId: number) {
  if ([...ordersOf(db, userId, 'buyer'), ...ordersOf(db, userId, 'seller')].some(isInProgress)) {
    return 'You can delete your account once all your orders are complete.'
  }
  if (hasPayoutUnderWay(db, userId)) return 'You can delete your account once your direct deposit has arrived.'
  return balanceOf(db, userId) > 0 ? 'Transfer your balance before you delete your account.' : undefined
}

function leaveMarket(db: Database, userId: number) {
  const { ON_SALE, STOP } = api.Item.Status
  for (const item of selectItems(db, 'WHERE sellerId = ? AND status = ?', userId, ON_SALE))
    setItemStatus(db, item, STOP)
  for (const offer of db.all<OfferRow>('SELECT * FROM offers WHERE buyerId = ?', userId)) {
    endOffer(db, offer, api.Offer.LastUpdatedBy.LAST_UPDATED_BY_BUYER, true)
  }
  // Removes both directions: whom the user follows and who follows the user.
  db.run('DELETE FROM follows WHERE ?1 IN (userId, followerId)', userId)
}

/** The row stays for the orders, chats and reviews of others; address and number are free for a new account. */
function forgetPerson(db: Database, userId: number) {
  const nobody = { name: FORMER_MEMBER, photo: '', introduction: '', phoneNumber: null, gender: null }
  // The id keeps these substitute addresses apart: user 42 becomes "deleted 42".
  changeUser(db, userId, { ...nobody, email: `deleted ${userId}`, passwordHash: null, isDeleted: true })
  // Photos of what was ordered stay for its buyers.
  const orderedIds = ordersOf(db, userId, 'seller').flatMap(({ itemId, itemIds }) => [itemId, ...itemIds])
  const keptPhotos = orderedIds.flatMap((id) => listingOf(db, id).photos)
  // The kept photos form one long text, and an upload stays if its id occurs in it. Without any
  // orders that text is empty, and all the user's uploads go.
  db.run('DELETE FROM uploads WHERE userId = ? AND NOT instr(?, id)', userId, keptPhotos.join())
  for (const table of PERSONAL_TABLES) db.run(`DELETE FROM ${table} WHERE userId = ?`, userId)
  // The transfers themselves stay on record, without the details of where the money went.
  db.run('UPDATE transfers SET account = NULL, card = NULL WHERE userId = ?', userId)
  // Names no session to keep, so the one that asked for the deletion ends as well.
  endSessions(db, userId)
}

export const deletionRoutes = [
  route('GET /v1/me/deletable', api.AccountDeletabilityResponse, ({ db, requireUser }) => {
    const reason = obstacleOf(db, requireUser())
    return { deletable: reason === undefined, reason }
  }),

  routeWithBody('POST /v1/me/delete', api.DeleteAccountRequest, api.Empty, ({ db, requireUser }, request) => {
    const userId = requireUser()
    // Asked again here, as an order may have come in since the app checked.
    const obstacle = obstacleOf(db, userId)
    if (obstacle) throw badInput(obstacle)
    db.insert('account_deletions', { userId, reason: request.reason, comment: request.comment, created: now() })
    leaveMarket(db, userId)
    forgetPerson(db, userId)
    return {}
  }),
]
