/*
 * Checks the two ways a seller can promote an item, through the API with a running backend. One is
 * dropping the price by a proposal that was shown first; the other is an offer to everybody who
 * likes the item. `listLamp` sets up the item, its seller's token and a shortcut for sending such
 * an offer.
 */
import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { DAY } from '../frame/time.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()
const tokenOf = async (name: string) => (await backend.control.signIn(`${name}@example.com`)).token

async function listLamp(price = 4000, seller = 'ben') {
  const { id } = await backend.control.listItem({ seller: `${seller}@example.com`, name: 'Lamp', price })
  const token = await tokenOf(seller)
  /** To everybody who likes it. */
  function offer(offerPrice: number) {
    const body = new api.CreateOfferToLikersRequest({ itemId: id, offerPrice })
    return backend.call('POST /v1/offer/likers', api.CreateOfferToLikersResponse, { token, body })
  }
  return { id, token, offer }
}

test('a price drop is the proposal that was shown, once, and once a day', async () => {
  const { control } = backend
  const { id, token } = await listLamp(6000)
  const path = `/v1/item/${id}/price_drop`
  const propose = () => backend.call(`GET ${path}`, api.GetItemPriceDropResponse, { token })
  const drop = () => backend.call(`POST ${path}`, api.Empty, { token })

  // This proposal is made from 6,000. The price then changes to 5,000, so confirming it must fail
  // until a new proposal has been fetched.
  await propose()
  await control.changeItem({ id, price: 5000 })
  await expect(drop()).rejects.toThrow('409')
  expect((await propose()).droppedPrice).toBe(4500)
  expect(await backend.refusal(`POST ${path}`, { token: await tokenOf('ana') })).toMatchObject({ status: 403 })
  // The second call finds the proposal applied and the price already there, so it succeeds without
  // dropping again.
  await drop()
  await drop()
  expect((await propose()).status).toBe(api.ItemPriceDropStatus.REACHED_ITEM_BUMP_LIMIT)
  await control.passTime(DAY)
  // A day later the old proposal is still the stored one, because the refused `propose` didn't
  // replace it. Confirming it changes nothing, and the price stays at 4,500 until a new proposal
  // of 4,050 is shown.
  await drop()
  expect(await control.changeItem({ id })).toMatchObject({ price: 4500, originalPrice: 6000 })
  expect((await propose()).droppedPrice).toBe(4050)
})

test('an offer to likers reaches each of them once, and only its two sides may answer it', async () => {
  const { control } = backend
  const { id, token, offer } = await listLamp()
  await expect(offer(3600)).rejects.toThrow('Nobody has liked')
  for (const name of ['ana', 'cora'])
    await backend.call(`POST /v1/item/${id}/like`, api.LikeItemResponse, { token: await tokenOf(name) })
  // The upper limit is 95% of 4,000, which is 3,800, so this is one cent too much.
  await expect(offer(3801)).rejects.toThrow('from $20.00 to $38.00')

  const first = await offer(3600)
  // Asking again with the same price returns the first answer, expiry included, and creates no
  // further offers: two likers, two offers. Another price is refused while the first offer runs.
  expect([first.numberOfLikers, await offer(3600)]).toEqual([2, first])
  await expect(offer(3400)).rejects.toThrow('last 24 hours')
  const offers = await control.findOffers(id)
  expect(offers).toHaveLength(2)

  const path = `POST /v1/offer/${offers[0]?.id}`
  // A stranger is refused with 403. The seller is a party to the offer but made it, and gets 409
  // for accepting it.
  expect(await backend.refusal(`${path}/decline`, { token: await tokenOf('new') })).toMatchObject({ status: 403 })
  expect(await backend.refusal(`${path}/accept`, { token })).toMatchObject({ status: 409 })
})

test('an offer to likers leaves out who has offered as much, and nothing blocks the next one without reason', async () => {
  const { control } = backend
  const { id, offer } = await listLamp()
  await backend.call(`POST /v1/item/${id}/like`, api.LikeItemResponse, { token: await tokenOf('ana') })
  const { id: offerId } = await control.makeOffer({ buyer: 'ana@example.com', itemIds: [id], price: 3000 })
  // Ana's own offer of 3,000 already matches this price, and she is the only liker, so nobody is
  // left to send it to. At 3,200 she is included, and her lower offer is closed as denied.
  await expect(offer(3000)).rejects.toThrow('has offered as much')
  expect((await offer(3200)).numberOfLikers).toBe(1)
  expect((await control.findOffers(id)).find((offer) => offer.id === offerId)?.status).toBe(
    api.Offer.Status.OFFER_DENIED,
  )

  // An order ends the running offer to likers even when it is cancelled. That is why 3,100 goes
  // through within the same day, once the lamp is back on sale.
  await control.placeOrder({ buyer: 'ana@example.com', itemIds: [id] })
  const [order] = await control.findOrders({ buyer: 'ana@example.com' })
  await control.moveOrder({ id: order?.id ?? 0, step: 'cancel' })
  await control.changeItem({ id, status: 'ON_SALE' })
  expect((await offer(3100)).numberOfLikers).toBe(1)
})

test('from $600 on, an offer to likers needs a checked identity', async () => {
  const { id, token } = await listLamp(90_000, 'new')
  const path = `GET /v1/offer/likers/${id}/w9?price=`
  // The limit itself counts: 59,999 cents pass and 60,000 don't.
  await backend.call(`${path}59999`, api.Empty, { token })
  expect(await backend.refusal(`${path}60000`, { token })).toMatchObject({ status: 400 })
})
