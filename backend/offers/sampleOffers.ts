import { api } from '../../src/schema/api.ts'
import { findItemChat, markRead } from '../chat/chats.ts'
import type { Database } from '../frame/database.ts'
import { backdated, DAY, HOUR, now } from '../frame/time.ts'
import { type ItemRow, selectItems } from '../items/items.ts'
import { listingOf, type OrderRow } from '../orders/orders.ts'
import { ANA, BEN } from '../users/sampleUsers.ts'
import { defaultTermsOf } from './bargaining.ts'
import { changeOffer, createOffer, expireOffers, type OfferRow } from './offers.ts'

const { OFFER_ACCEPTED, OFFER_DENIED, OFFER_TRANSACTION_ERROR } = api.Offer.Status
const { TYPE_PERSONAL, TYPE_FROM_SELLER, TYPE_TO_LIKERS } = api.Offer.Type
const { LAST_UPDATED_BY_BUYER: BUYER, LAST_UPDATED_BY_SELLER: SELLER } = api.Offer.LastUpdatedBy

type Story = { ago: number; type?: api.Offer.Type; answer?: (item: ItemRow) => Partial<OfferRow> }

const share = ({ price }: ItemRow, percent: number) => Math.floor((price * percent) / 10_000) * 100

const STORIES: Story[] = [
  { ago: 3 * HOUR },
  { ago: 5 * HOUR, answer: (item) => ({ price: share(item, 90) }) },
  { ago: 7 * HOUR, type: TYPE_FROM_SELLER },
  { ago: 9 * HOUR, type: TYPE_TO_LIKERS },
  { ago: 2 * DAY, answer: () => ({ status: OFFER_DENIED }) },
  { ago: 3 * DAY, answer: () => ({ status: OFFER_TRANSACTION_ERROR }) },
  { ago: 4 * DAY },
]

function offerOn(db: Database, item: ItemRow, type: api.Offer.Type = TYPE_PERSONAL) {
  const terms = type === TYPE_PERSONAL && defaultTermsOf(db, ANA)
  return createOffer(db, { type, buyerId: ANA, sellerId: BEN, itemIds: [item.id], price: share(item, 80), ...terms })
}

/** One of Ana's orders, as the end of a bargain that Ben won. */
function tellAcceptedOffer(db: Database) {
  const order = db.get<OrderRow>(
    `SELECT * FROM orders WHERE buyerId = ? AND sellerId = ? AND state = 'shipped' AND json_array_length(itemIds) = 1
     AND itemId NOT IN (SELECT itemId FROM chats WHERE itemId IS NOT NULL)`,
    ANA,
    BEN,
  )
  if (!order) return []
  const offer = backdated(order.created - 2 * HOUR, () => offerOn(db, listingOf(db, order.itemId)))
  backdated(order.created - HOUR, () => changeOffer(db, offer, { price: order.price, lastUpdatedBy: SELLER }))
  backdated(order.created, () => changeOffer(db, offer, { status: OFFER_ACCEPTED, lastUpdatedBy: BUYER }))
  db.update('orders', order.id, { offerId: offer.id })
  return [order.itemId]
}

/** A thread between Ana and Ben for each state of an offer, on his oldest listings that she has no other tie to. */
export function seedOffers(db: Database) {
  const items = selectItems(
    db,
    `WHERE sellerId = ?1 AND status = ?3 AND price >= 1000 AND shippingClassId IS NOT NULL AND id NOT IN (
       SELECT itemId FROM likes WHERE userId = ?2 UNION SELECT itemId FROM cart_entries WHERE userId = ?2
       UNION SELECT itemId FROM chats WHERE itemId IS NOT NULL
     ) ORDER BY id`,
    BEN,
    ANA,
    api.Item.Status.ON_SALE,
  )
  const itemIds = tellAcceptedOffer(db)
  for (const { ago, type, answer } of STORIES) {
    const item = items.shift()
    if (!item) break
    const start = now() - ago
    const offer = backdated(start, () => offerOn(db, item, type))
    if (answer) backdated(start + HOUR, () => changeOffer(db, offer, { ...answer(item), lastUpdatedBy: SELLER }))
    itemIds.push(item.id)
  }
  expireOffers(db)
  for (const chat of itemIds.flatMap((id) => findItemChat(db, id, ANA) ?? [])) {
    for (const userId of [ANA, BEN]) markRead(db, chat.id, userId)
  }

  for (const [index, item] of items.slice(0, 2).entries()) {
    db.update('items', item.id, {
      offerRules: { minPrice: share(item, 85), autoAccept: true, autoCounter: index === 0 },
    })
  }
}
