/*
 * Verifies a card by two small amounts that its holder reads from a mailed statement and names.
 * The amounts and the count of tries stay in the card's `verification` until a match or the last
 * miss sets it to null.
 */
import { randomInt } from 'node:crypto'
import { sendToOutbox } from '../control/outbox.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { setDemand } from '../users/standing.ts'
import { getUser } from '../users/users.ts'
import type { MethodRow } from './methods.ts'

const MAX_TRIES = 3

const inDollars = (cents: number) => (cents / 100).toFixed(2)

/** For a verification that runs the mail goes out again, with the same amounts. Its tries stay counted. */
export function startVerification(db: Database, card: MethodRow) {
  // The upper bound of `randomInt` is excluded, so each amount is from 1 to 99 cents.
  const verification = card.verification ?? { amounts: [randomInt(1, 100), randomInt(1, 100)], tries: 0 }
  const { amounts } = verification
  db.update('payment_methods', card.id, { verification })
  sendToOutbox(db, {
    channel: 'email',
    recipient: getUser(db, card.userId).email,
    text: `Statement of your card ending in ${card.lastFour}: Vendaro $${amounts.map(inDollars).join(', Vendaro $')}`,
    code: amounts.map(inDollars).join(' '),
  })
}

/** The amounts count in either order. A refusal is returned, not thrown, so that its try stays counted. */
export function checkAmounts(db: Database, { id, userId, verification, isVerified }: MethodRow, named: number[]) {
  // A card that is already verified counts as a success, so a repeated answer does no harm.
  if (!verification) return isVerified ? undefined : badInput('This card isn’t being verified.')

  // Both lists are sorted as text, so 9 and 10 give "10,9" whichever came first.
  if (String(named.toSorted()) === String(verification.amounts.toSorted())) {
    db.update('payment_methods', id, { verification: null, isVerified: true })
    setDemand(db, userId, 'CARD_VERIFICATION_REQUIRED', false)
    return undefined
  }

  // The first miss leaves 2 tries and the second 1; the third leaves 0 and ends the verification.
  const tries = verification.tries + 1
  const left = MAX_TRIES - tries
  db.update('payment_methods', id, { verification: left > 0 ? { ...verification, tries } : null })
  return left > 0
    ? badInput(`Those aren’t the two amounts. You have ${left === 1 ? 'one try' : `${left} tries`} left.`, {
        exception: 'CardVerificationInvalidAmountException',
      })
    : badInput('We couldn’t verify this card. Please use another payment method.', {
        exception: 'CardVerificationExceedTrialsException',
      })
}
