import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, notFound } from '../frame/refusal.ts'
import { route, routeWithBody } from '../frame/routing.ts'
import { readCardNonce } from '../payment/nonces.ts'
import { getOwnAddress } from '../places/addresses.ts'

export const PAYOUT_CARD_TABLE = `
  CREATE TABLE payout_cards (
    id INTEGER PRIMARY KEY AUTOINCREMENT, userId INTEGER NOT NULL, brand TEXT NOT NULL, lastFour TEXT NOT NULL,
    expiry TEXT NOT NULL, billingAddressId INTEGER, isDefault BOOLEAN NOT NULL DEFAULT 0
  );`

/** `expiry` is YYMM. */
type Card = { brand: string; lastFour: string; expiry: string; billingAddressId?: number | null }
export type PayoutCardRow = Card & { id: number; userId: number; isDefault: boolean }

// A card's number never gets here, so its last digits stand for what its bank would tell.
const DEBIT_ENDINGS = ['5556', '8210']

/** The oldest first. */
export const payoutCardsOf = (db: Database, userId: number | undefined) =>
  db.all<PayoutCardRow>('SELECT * FROM payout_cards WHERE userId = ? ORDER BY id', userId)

export const defaultPayoutCardOf = (db: Database, userId: number) =>
  payoutCardsOf(db, userId).find(({ isDefault }) => isDefault)

function makeDefault(db: Database, userId: number, id: number) {
  db.run('UPDATE payout_cards SET isDefault = (id = ?) WHERE userId = ?', id, userId)
}

/** It becomes the default. The same card again takes the place of the held one. */
export function savePayoutCard(db: Database, userId: number, card: Card) {
  if (!DEBIT_ENDINGS.includes(card.lastFour)) throw badInput('Instant pay works only with debit cards.')
  const held = payoutCardsOf(db, userId).find(
    ({ brand, lastFour }) => brand === card.brand && lastFour === card.lastFour,
  )
  if (held) db.update('payout_cards', held.id, card)
  makeDefault(db, userId, held?.id ?? db.insert('payout_cards', { ...card, userId }))
}

export const toInstantPayCard = ({ id, brand, lastFour, expiry, billingAddressId, isDefault }: PayoutCardRow) =>
  new api.InstantPayCard({
    id: String(id),
    cardSequenceNo: String(id),
    cardName: brand,
    maskedCardNo: `************${lastFour}`,
    cardExpire: expiry,
    canDelete: true,
    billingAddressId,
    isDefault,
  })

const findOwnCard = (db: Database, userId: number, cardSequenceNo: string) =>
  payoutCardsOf(db, userId).find(({ id }) => String(id) === cardSequenceNo)

const listOf = (db: Database, userId: number | undefined) => ({
  instantPayCards: payoutCardsOf(db, userId).map(toInstantPayCard),
})

const { InstantPayCardResponse: List } = api

export const payoutCardRoutes = [
  route('GET /v1/instant_pay/cards', List, ({ db, userId }) => listOf(db, userId)),

  routeWithBody('POST /v1/instant_pay/cards', api.InstantPayCardAddRequest, List, ({ db, requireUser }, request) => {
    const userId = requireUser()
    const billingAddressId = getOwnAddress(db, userId, request.addressId).id
    savePayoutCard(db, userId, { ...readCardNonce(request.braintreeNonce), billingAddressId })
    return listOf(db, userId)
  }),

  routeWithBody(
    'POST /v1/instant_pay/cards/default',
    api.InstantPayCardSetDefaultRequest,
    List,
    ({ db, requireUser }, { cardSequenceNo }) => {
      const card = findOwnCard(db, requireUser(), cardSequenceNo)
      if (!card) throw notFound('This card no longer exists.')
      makeDefault(db, card.userId, card.id)
      return listOf(db, card.userId)
    },
  ),

  routeWithBody(
    'POST /v1/instant_pay/cards/delete',
    api.InstantPayCardDeleteRequest,
    List,
    ({ db, requireUser }, { cardSequenceNo }) => {
      const userId = requireUser()
      const card = findOwnCard(db, userId, cardSequenceNo)
      if (card) db.run('DELETE FROM payout_cards WHERE id = ?', card.id)
      const newest = payoutCardsOf(db, userId).at(-1)
      if (card?.isDefault && newest) makeDefault(db, userId, newest.id)
      return listOf(db, userId)
    },
  ),
]
