/*
 * Puts phones on sale and changes their terms. `list` adds to `market.goods`, which `edit` and
 * `promote` draw from and keep in line with the backend after an accepted change. Listing and
 * editing both ask `termsOf` for the fees first, because the request has to carry them. An offer
 * to likers is noted in `haggledIds`, where haggling and barring find it. Each errand gives the
 * name of its deed, or false when refused.
 */
import { expect } from 'vitest'
import { addLikeItem, dropItemPrice, getItemPriceDrop, sellItem, updateItem } from '@/core/api/endpoints/item'
import { activateItems, deactivateItems } from '@/core/api/endpoints/items'
import { createOfferToLikers } from '@/core/api/endpoints/offer'
import { getSalesFees } from '@/core/api/endpoints/sell'
import { api, type Fields } from '@/schema/api'
import { PHONE_CATEGORY_ID } from '../../../backend/listing/itemFields.ts'
import { sumOf } from '../../../backend/money/money.ts'
import { isAccepted, type Market, type Person } from './market'

const PARCEL = { shippingClassIds: [2] }
/** The oftener a way is named, the likelier it is. */
const DELIVERIES: Fields<api.SellItem>[] = [
  ...[PARCEL, PARCEL, PARCEL],
  { isShippingTevi: true, shippingClassIds: [api.ShippingClass.ReservedId.TEVI] },
  { localDeliveryPartnerIds: [1] },
  { ...PARCEL, localDeliveryPartnerIds: [1] },
]

/** From this price on, enough is left for a delivery that the seller pays. */
const ENOUGH_FOR_DELIVERY = 1000

/** Phones, since only they have attributes. */
const phone = (storage: number) => ({ categoryId: PHONE_CATEGORY_ID, metadataValueId: `phone.${storage}` })

async function termsOf({ dice, dispatch }: Market, { photos }: Person, price: number, fields: Fields<api.SellItem>) {
  // Below 1000 the draw has only 1 to choose from, so a cheap item never has payer 2.
  const shippingPayerId = dice.between(1, price < ENOUGH_FOR_DELIVERY ? 1 : 2)
  // The fields come last and would win over a value named before them.
  const item = new api.SellItem({ photos, price, shippingPayerId, ...fields })
  const data = new api.SmartSalesFeeRequest({ sellItem: item })
  // The payload belongs to this very item, so a change to the item needs a new quote.
  const { fees, feePayload } = await dispatch(getSalesFees({ data })).unwrap()
  return { item, feePayload, fees: sumOf(fees, (fee) => fee.calculatedFee) }
}

export async function list(market: Market, step: number) {
  const { dice, dispatch, control } = market
  // The step number makes the name unique, so it serves as the token of the request and finds the
  // item again below.
  const [seller, name, price] = [dice.pick(market.people), `Phone ${step}`, dice.between(300, 12_000)]
  const delivery = dice.pick(DELIVERIES)
  await market.become(seller)
  const storage = dice.between(1, 5)
  const terms = await termsOf(market, seller, price, { name, ...phone(storage), ...delivery })
  const request = new api.SellItemRequest({ ...terms, exhibitToken: name })
  // No parties, hence no holdings to compare on a repeat. The count of listings below does that
  // work.
  const isListed = await market.send('POST /v1/item', [], () => dispatch(sellItem({ request })))
  // With two entries in `barred` somebody is blocked, which does not keep either from listing.
  const isSuspended = market.barred.length === 1 && market.barred.includes(seller)
  expect(isListed).toBe(!isSuspended)
  if (isSuspended) return false
  const listed = (await control.findItems({ seller: seller.email, status: 'ON_SALE' })).filter((i) => i.name === name)
  // One listing, though the request may have gone out twice.
  expect(listed).toHaveLength(1)
  market.goods.push(...listed.map(({ id }) => ({ id, price, storage, seller, delivery })))
  return 'list'
}

/**
 * The defaults are evaluated only for a missing argument, so a caller who names a good spends no
 * draw on it.
 */
export async function edit(market: Market, good = market.dice.pick(market.goods), newPrice?: number) {
  const { dice, dispatch } = market
  const { id, seller, delivery } = good
  await market.become(seller, id)
  // Happens also when a `newPrice` is given, and then the price stays as it was: callers can tell
  // by `switch`.
  if (dice.chance(0.4)) {
    const stop = () => dispatch(deactivateItems(new api.PostDeactivateItemsRequest({ itemIds: [id] })))
    const resume = () => dispatch(activateItems(new api.PostActivateItemsRequest({ itemIds: [id] })))
    return (await market.send('POST /v1/items/*', [], dice.chance(0.3) ? stop : resume)) && 'switch'
  }
  const price = newPrice ?? dice.between(300, 12_000)
  // Goes round from 1 to 5 and back to 1, so an edit always changes the storage.
  const storage = (good.storage % 5) + 1
  const fields = { name: 'Phone', ...phone(storage), ...delivery }
  const request = new api.UpdateItemRequest(await termsOf(market, seller, price, fields))
  if (!(await market.send('PUT /v1/item/*', [], () => dispatch(updateItem({ id, request }))))) return false
  // Changes the entry in `goods` itself, and only after the backend has accepted.
  Object.assign(good, { price, storage })
  return 'edit'
}

/** Drops the price, or makes an offer to those who like the item. */
export async function promote(market: Market) {
  const { dice, dispatch, goods, people } = market
  const good = dice.pick(goods)
  const { id, seller } = good
  if (dice.chance(0.3)) {
    await market.become(seller, id)
    const proposal = await dispatch(getItemPriceDrop({ itemId: id }))
    if (!getItemPriceDrop.fulfilled.match(proposal)) return false
    const { droppedPrice } = proposal.payload
    const drop = () => dispatch(dropItemPrice({ itemId: id, droppedPrice }))
    if (!(await market.send('POST /v1/item/*/price_drop', [], drop))) return false
    // The price is read back from the backend instead of trusting the proposal. If the item is not
    // found, the default keeps the old price.
    const [{ price } = good] = (await market.control.findItems({ seller: seller.email })).filter((i) => i.id === id)
    good.price = price
    return 'drop'
  }

  // There must be likers before an offer can go to them. Up to two others sign in and like the
  // item, then the seller returns.
  for (const liker of dice.shuffle(people.filter((person) => person !== seller)).slice(0, 2)) {
    await market.become(liker)
    if (!(await isAccepted(dispatch(addLikeItem({ id }))))) return false
  }
  await market.become(seller, id)
  // For a good at 10000 the offer lies between 5000 and 9500.
  const offerPrice = Math.round((good.price * dice.between(50, 95)) / 100)
  const request = new api.CreateOfferToLikersRequest({ itemId: id, offerPrice })
  const isSent = await market.send('POST /v1/offer/likers', [], () => dispatch(createOfferToLikers({ request })))
  if (isSent) market.haggledIds.push(id)
  return isSent && 'offer-to-likers'
}
