/*
 * Keeps credit as grants, each with a remaining amount and an expiry, beside a log of entries that
 * explains the changes. Amounts move only through `enter`, so a grant's `remaining` equals the sum
 * of its entries. Spending drains the grant that expires first, and giving back reads an order's
 * entries to find the same grants again. Expired credit is already left out of sums and spending
 * before `expireCredits` books it away.
 */
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { DAY, now } from '../frame/time.ts'
import { REFUND_GRACE } from './wallet.ts'

const CREDIT_LIFETIME = 90 * DAY

export const CREDIT_TABLES = `
  CREATE TABLE credit_grants (
    id INTEGER PRIMARY KEY, userId INTEGER NOT NULL, reference TEXT NOT NULL, remaining INTEGER NOT NULL,
    expire TIME NOT NULL, UNIQUE (userId, reference)
  );
  CREATE TABLE credit_entries (
    id INTEGER PRIMARY KEY, userId INTEGER NOT NULL, grantId INTEGER NOT NULL, orderId INTEGER,
    amount INTEGER NOT NULL, message TEXT NOT NULL, created TIME NOT NULL
  );`

type GrantRow = { id: number; userId: number; remaining: number; expire: number }
type EntryRow = { userId: number; grantId: number; orderId?: number; amount: number; message: string; created: number }

/**
 * Positive amounts add to the grant and negative ones take from it. Callers don't set `remaining`
 * themselves, which is why a new grant starts at 0 and gets its amount here.
 */
function enter(db: Database, entry: Omit<EntryRow, 'created'>, created = now()) {
  db.insert('credit_entries', { ...entry, created })
  db.run('UPDATE credit_grants SET remaining = remaining + ? WHERE id = ?', entry.amount, entry.grantId)
}

/** What can still be spent, the most urgent first. */
const grantsOf = (db: Database, userId: number | undefined) =>
  db.all<GrantRow>(
    'SELECT * FROM credit_grants WHERE userId = ? AND remaining > 0 AND expire > ? ORDER BY expire',
    userId,
    now(),
  )

export const creditOf = (db: Database, userId: number | undefined) =>
  grantsOf(db, userId).reduce((sum, { remaining }) => sum + remaining, 0)

/** The app names only a day, through which the credit should last: the day before the expiry, or else today. */
export function nextExpiryOf(db: Database, userId: number | undefined) {
  const grants = grantsOf(db, userId)
  const [first] = grants
  if (!first) return undefined
  // Grants that end less than a day after the first are added to it; one that ends exactly a day
  // later is not.
  const ending = grants.filter(({ expire }) => expire < first.expire + DAY)
  const amount = ending.reduce((sum, { remaining }) => sum + remaining, 0)
  // If the first expiry is 5 hours away, a day before it lies in the past, so the present moment
  // is returned.
  return { expire: Math.max(first.expire - DAY, now()), amount }
}

/** The newest first. */
export const creditHistoryOf = (db: Database, userId: number | undefined) =>
  db.all<EntryRow>('SELECT * FROM credit_entries WHERE userId = ? ORDER BY created DESC, id DESC', userId)

type Grant = {
  userId: number
  amount: number
  message: string
  /** Names the occasion, such as "invitation 1041": a user is granted once for it. */
  reference: string
  lifetime?: number
}

/** False for a repeat. */
export function grantCredit(db: Database, { userId, amount, message, reference, lifetime = CREDIT_LIFETIME }: Grant) {
  // A grant that is used up or expired still counts as given, because its row stays with
  // `remaining` at 0.
  if (db.get('SELECT id FROM credit_grants WHERE userId = ? AND reference = ?', userId, reference)) return false
  const grantId = db.insert('credit_grants', { userId, reference, remaining: 0, expire: now() + lifetime })
  enter(db, { userId, grantId, amount, message })
  return true
}

/**
 * To spend 700 from grants of 500 and 300, in order of expiry, 500 is taken from the first and 200
 * from the second. Each part gets its own entry with the order's id, which `giveBackCredit` relies
 * on. An amount of 0 books nothing and isn't refused.
 */
export function spendCredit(db: Database, userId: number, amount: number, message: string, orderId?: number) {
  let open = amount
  for (const { id: grantId, remaining } of amount > 0 ? grantsOf(db, userId) : []) {
    const taken = Math.min(open, remaining)
    if (taken > 0) enter(db, { userId, grantId, orderId, amount: -taken, message })
    open -= taken
  }
  // Reached when the usable grants hold less than the amount, for instance because one has expired
  // in the meantime.
  if (open > 0) throw badInput('Your credit has changed. Please check your order again.')
}

export function giveBackCredit(db: Database, orderId: number, message: string) {
  // Spending is stored as negative amounts, so the sum is turned around. Earlier returns for the
  // order are part of it: 500 spent and 500 given back make 0, which the filter drops, so a second
  // call returns nothing.
  const spent = db.all<EntryRow>(
    'SELECT userId, grantId, -sum(amount) AS amount FROM credit_entries WHERE orderId = ? GROUP BY grantId',
    orderId,
  )
  for (const entry of spent.filter(({ amount }) => amount > 0)) {
    enter(db, { ...entry, orderId, message })
    // Without this, an amount returned to an expired grant couldn't be spent. `max` leaves a later
    // expiry as it is.
    db.run('UPDATE credit_grants SET expire = max(expire, ?) WHERE id = ?', now() + REFUND_GRACE, entry.grantId)
  }
}

export function expireCredits(db: Database) {
  for (const grant of db.all<GrantRow>('SELECT * FROM credit_grants WHERE remaining > 0 AND expire <= ?', now())) {
    const { id: grantId, userId, remaining, expire } = grant
    // The entry is dated to the expiry and not to this run, so a late run still puts it in the
    // right place in the history. It brings `remaining` to 0, so the next run passes the grant
    // over.
    enter(db, { userId, grantId, amount: -remaining, message: 'Credit expired' }, expire)
  }
}
