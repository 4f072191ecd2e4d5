import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { DAY, MINUTE, now } from '../frame/time.ts'
import { getUser } from '../users/users.ts'
import { book } from '../wallet/ledger.ts'
import { formatPrice } from '../wallet/wallet.ts'
import { type BankAccount, bankAccountOf } from './bankAccounts.ts'
import { defaultPayoutCardOf, type PayoutCardRow } from './payoutCards.ts'

const { Kind } = api.SalesHistory

export const INSTANT_PAY = { fee: 300, minimum: 500, dailyLimit: 100_000 }
const DEPOSIT = { fee: 200, freeFrom: 1000 }
/** A deposit is pending for a day and on its way for another. */
export const DEPOSIT_DURATION = 2 * DAY

export const TRANSFER_TABLE = `
  CREATE TABLE transfers (
    id INTEGER PRIMARY KEY, userId INTEGER NOT NULL, kind TEXT NOT NULL, state TEXT NOT NULL, amount INTEGER NOT NULL,
    fee INTEGER NOT NULL, account JSON, card JSON, created TIME NOT NULL, updated TIME NOT NULL
  );
  CREATE INDEX transfers_under_way ON transfers (state);`

/** The ends that put the whole amount, fee included, back into the balance. */
const UNDOINGS = {
  withdrawn: { deposit: Kind.Kind_BILL_SELF_CANCEL, instant: Kind.Kind_INSTANT_PAY_REVERSED, word: 'canceled' },
  stopped: { deposit: Kind.Kind_BILL_CANCEL, instant: Kind.Kind_INSTANT_PAY_REVERSED, word: 'canceled' },
  declined: { deposit: Kind.Kind_BILL_CANCEL, instant: Kind.Kind_INSTANT_PAY_FAILED, word: 'declined' },
  returned: { deposit: Kind.Kind_BILL_CANCEL, instant: Kind.Kind_INSTANT_PAY_REVERSED, word: 'returned' },
}
export type Undoing = keyof typeof UNDOINGS

export type TransferRow = {
  id: number
  userId: number
  kind: 'deposit' | 'instant'
  state: 'pending' | 'processing' | 'done' | Undoing
  /** What leaves the balance. The fee comes out of it. */
  amount: number
  fee: number
  /** With masked numbers. */
  account: BankAccount | null
  card: PayoutCardRow | null
  created: number
  updated: number
}

const TITLES = { deposit: 'Direct deposit', instant: 'Instant pay' }
const REQUEST_KINDS = { deposit: Kind.Kind_BILL_REQUEST, instant: Kind.Kind_INSTANT_PAY_REQUEST }

export const isUndoing = (name: string): name is Undoing => Object.hasOwn(UNDOINGS, name)

/** The newest first. */
export const transfersOf = (db: Database, userId: number | undefined) =>
  db.all<TransferRow>('SELECT * FROM transfers WHERE userId = ? ORDER BY created DESC, id DESC', userId)

const standingSince = (db: Database, userId: number, time: number) =>
  transfersOf(db, userId).filter(({ state, created }) => created > time && !isUndoing(state))

export const hasPayoutUnderWay = (db: Database, userId: number) =>
  transfersOf(db, userId).some(({ state }) => state === 'pending' || state === 'processing')

export const paidInstantlyToday = (db: Database, userId: number) =>
  standingSince(db, userId, now() - DAY).reduce((sum, { kind, amount }) => sum + (kind === 'instant' ? amount : 0), 0)

type NewTransfer = Pick<TransferRow, 'userId' | 'kind' | 'state' | 'amount' | 'fee'> & Partial<TransferRow>

function payOut(db: Database, transfer: NewTransfer) {
  const { userId, kind, amount } = transfer
  // A second transfer of the same amount may be meant, so it isn't taken for a repeat of the first but refused.
  if (standingSince(db, userId, now() - MINUTE).some((earlier) => earlier.amount === amount)) {
    throw badInput(`You transferred ${formatPrice(amount)} a moment ago. See your transfers before you try again.`)
  }
  const transferId = db.insert('transfers', { ...transfer, created: now(), updated: now() })
  book(db, { userId, kind: REQUEST_KINDS[kind], amount: -amount, title: TITLES[kind], transferId })
}

const mask = (number: string) => number.slice(-4).padStart(number.length, '*')

export function payByDeposit(db: Database, userId: number, amount: number) {
  const saved = bankAccountOf(db, userId)
  if (!saved) throw badInput('Add a bank account first.')
  if (amount <= DEPOSIT.fee) throw badInput(`A direct deposit must be more than ${formatPrice(DEPOSIT.fee)}.`)
  const fee = amount < DEPOSIT.freeFrom ? DEPOSIT.fee : 0
  const account = { ...saved, routingNumber: mask(saved.routingNumber), accountNumber: mask(saved.accountNumber) }
  payOut(db, { userId, kind: 'deposit', state: 'pending', amount, fee, account })
  return { arriving: amount - fee, lastFour: saved.accountNumber.slice(-4) }
}

export function payInstantly(db: Database, userId: number, amount: number) {
  const { fee, minimum, dailyLimit } = INSTANT_PAY
  const card = defaultPayoutCardOf(db, userId)
  const left = dailyLimit - paidInstantlyToday(db, userId)
  if (!getUser(db, userId).isIdentityVerified) throw badInput('Verify your identity to use instant pay.')
  if (!card) throw badInput('Add a debit card first.')
  if (amount < minimum) throw badInput(`Instant pay starts at ${formatPrice(minimum)}.`)
  if (amount > left) throw badInput(`You can get up to ${formatPrice(left)} more by instant pay today.`)
  payOut(db, { userId, kind: 'instant', state: 'done', amount, fee, card })
}

export function undoTransfer(db: Database, { id, userId, kind, state, amount }: TransferRow, undoing: Undoing) {
  if (isUndoing(state)) return
  const { word, [kind]: bookingKind } = UNDOINGS[undoing]
  db.update('transfers', id, { state: undoing, updated: now() })
  book(db, { userId, kind: bookingKind, amount, title: `${TITLES[kind]} ${word}`, transferId: id })
}

export function advanceDeposits(db: Database) {
  const step = 'UPDATE transfers SET state = ?2, updated = created + ?3 WHERE state = ?1 AND created + ?3 <= ?4'
  db.run(step, 'pending', 'processing', DAY, now())
  db.run(step, 'processing', 'done', DEPOSIT_DURATION, now())
}

export function faultsOfTransfers(db: Database) {
  return db.all<TransferRow>('SELECT * FROM transfers').flatMap(({ id, state, amount }) => {
    const taken = -db.number('SELECT sum(amount) FROM ledger WHERE transferId = ?', id)
    return taken === (isUndoing(state) ? 0 : amount) ? [] : `Transfer ${id} of ${amount} is ${state} and took ${taken}.`
  })
}
