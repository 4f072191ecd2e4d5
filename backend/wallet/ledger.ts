/*
 * Stores signed bookings, whose sum `balanceOf` reads as a user's balance. `book` first looks for
 * a repeat, then for enough balance, and only then inserts the row; `ledgerOf` reads the rows back
 * for display.
 */
import type { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { now } from '../frame/time.ts'
import { balanceOf } from './wallet.ts'

export const LEDGER_TABLES = `
  CREATE TABLE ledger (
    id INTEGER PRIMARY KEY, userId INTEGER NOT NULL, kind INTEGER NOT NULL, amount INTEGER NOT NULL,
    title TEXT NOT NULL, orderId INTEGER, transferId INTEGER, created TIME NOT NULL
  );
  CREATE INDEX ledger_by_user ON ledger (userId);`

export type LedgerRow = {
  id: number
  userId: number
  kind: api.SalesHistory.Kind
  /** Below 0 for what leaves the balance. */
  amount: number
  title: string
  orderId: number | null
  transferId: number | null
  created: number
}

type Booking = Pick<LedgerRow, 'userId' | 'kind' | 'amount' | 'title'> & { orderId?: number; transferId?: number }

/** The only way a balance changes. One kind is booked once for an order or a transfer, and never into the red. */
export function book(db: Database, booking: Booking) {
  const { userId, kind, amount, orderId, transferId } = booking
  // Comes before the balance check, so that a repeated payout returns quietly instead of being
  // refused for a balance that its first booking has already lowered.
  const isRepeat = db.number(
    'SELECT count(*) FROM ledger WHERE userId = ? AND kind = ? AND (orderId = ? OR transferId = ?)',
    ...[userId, kind, orderId, transferId],
  )
  if (amount === 0 || isRepeat) return
  // With a balance of 4250, an amount of -4250 passes and leaves 0, while -4251 is refused.
  if (amount < 0 && balanceOf(db, userId) + amount < 0) {
    throw badInput('Your balance is too low for this.', { exception: 'SalesInsufficientException' })
  }
  db.insert('ledger', { ...booking, created: now() })
}

/** The newest first. */
export const ledgerOf = (db: Database, userId: number | undefined) =>
  db.all<LedgerRow>('SELECT * FROM ledger WHERE userId = ? ORDER BY created DESC, id DESC', userId)
