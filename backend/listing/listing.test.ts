/*
 * Tests the way from a form to a listing, and what follows from it: drafts, fees, refusals, taking
 * items off sale, and the messages to other users. Most tests get a seller from the helper below,
 * ask for terms, and send these back as the form would. The terms carry the same form token each
 * time, so listing twice in a test means sending one form again unless the test gives another
 * token.
 */
import { expect, test } from 'vitest'
import { api, type Fields, type Message } from '../../src/schema/api.ts'
import { DAY } from '../frame/time.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

/**
 * Signs a seller in and wraps the calls that a form makes. `list` expects success and `refusal`
 * expects an error for the same kind of request.
 */
async function seller(email = 'ben@example.com') {
  const { token } = await backend.control.signIn(email)
  const [own] = await backend.control.findItems({ seller: email, status: 'ON_SALE' })

  // Works out the fees first, since a listing has to send back the total and the payload that
  // belong to its item. The given fields replace the defaults, so a test names only what it is
  // about.
  async function terms(fields: Fields<api.SellItem> = {}) {
    // A photo from one of the seller's own items is one that the backend knows. It goes out as a
    // full address, as an app would send it.
    const photos = [`http://10.0.2.2:4000${own?.photos[0]}`]
    const item = new api.SellItem({ name: 'Brass lamp', price: 2000, photos, shippingClassIds: [2], ...fields })
    const body = new api.SmartSalesFeeRequest({ sellItem: item })
    const { fees, feePayload } = await backend.call('POST /v1/sell/smart_fee', api.SmartSalesFeeResponse, { body })
    return { item, feePayload, fees: fees.reduce((sum, fee) => sum + fee.calculatedFee, 0), exhibitToken: 'form-1' }
  }
  const sending = (request: Fields<api.SellItemRequest>) => ({ token, body: new api.SellItemRequest(request) })

  return {
    token,
    terms,
    list: (request: Fields<api.SellItemRequest>) =>
      backend.call('POST /v1/item', api.SellItemResponse, sending(request)),
    refusal: (request: Fields<api.SellItemRequest>) => backend.refusal('POST /v1/item', sending(request)),
    drafts: async () => (await backend.call('GET /v1/draft_items', api.GetDraftItemsResponse, { token })).draftItems,
  }
}

test('a form lists once, with the usual ZIP code and category, and uses up the draft that it was saved as', async () => {
  const ben = await seller()
  const terms = await ben.terms()
  const draftItem = new api.DraftItem({ sellItem: terms.item, exhibitToken: terms.exhibitToken })
  const save = () =>
    backend.call('POST /v1/draft_items', api.Empty, {
      token: ben.token,
      body: new api.AddDraftItemRequest({ draftItem }),
    })
  await save()
  // The second save has the same token and no draft id, and must change the first one's row: three
  // sample drafts and this one make 4.
  await save()
  expect(await ben.drafts()).toHaveLength(4)

  const { id } = await ben.list(terms)
  // Listing again gives back the same item, as after an answer that got lost on the way.
  expect((await ben.list(terms)).id).toBe(id)
  // The form names neither a category nor a ZIP code, so both come from the backend. The photo has
  // turned from an address into a path.
  expect(await backend.control.findItems({ keyword: 'brass lamp' })).toMatchObject([
    { id, categoryId: 11, zipCode: expect.stringMatching(/^\d{5}$/), photos: [expect.stringMatching(/^\/img\//)] },
  ])
  expect(await ben.drafts()).toHaveLength(3)
})

test('a form that is sent again changes its item only if it was changed itself', async () => {
  const ben = await seller()
  const find = () => backend.control.findItems({ keyword: 'brass lamp' })
  await ben.list(await ben.terms({ tags: ['light'] }))
  const first = await find()
  // These terms equal the first ones in content, so neither sending the form again nor an edit
  // with them may leave a trace on the item.
  const terms = await ben.terms({ tags: ['light'] })
  await ben.list(terms)
  const body = new api.UpdateItemRequest(terms)
  await backend.call(`PUT /v1/item/${first[0]?.id}`, api.UpdateItemResponse, { token: ben.token, body })
  expect(await find()).toEqual(first)

  // The token is still the same but the price isn't: the item changes, and no second one appears.
  await ben.list(await ben.terms({ price: 5000 }))
  expect(await find()).toMatchObject([{ id: first[0]?.id, price: 5000 }])
})

test('after a lost answer a deleted item is listed anew, and a sold one is not', async () => {
  const ben = await seller()
  const { id } = await ben.list(await ben.terms())
  // A deleted item no longer counts as the form's, which leaves its token free for a new listing.
  await backend.control.changeItem({ id, status: 'CANCEL' })
  const next = await ben.list(await ben.terms())
  expect(next.id).not.toBe(id)
  // An item in trading is still the form's. Listing it again would sell it twice, so the answer is
  // a conflict and not the item's id.
  await backend.control.changeItem({ id: next.id, status: 'TRADING' })
  expect(await ben.refusal(await ben.terms())).toMatchObject({ code: 'CONFLICT', message: /has been sold/ })
})

// Each row spoils one thing in terms that would pass otherwise, and the message shows which check
// has caught it. The weight is 190 pounds in ounces, and the IMEI differs in its last digit from
// one that passes.
test.each<[Fields<api.SellItem>, RegExp]>([
  [{ price: 299 }, /price from/],
  [{ photos: [] }, /at least one photo/],
  [{ photos: ['https://elsewhere.example/cat.png'] }, /can’t find one of your photos/],
  [{ shippingClassIds: [] }, /gets to the buyer/],
  [{ shippingClassIds: [999] }, /gets to the buyer/],
  [{ packageWeight: new api.ShippingPackageWeight({ weight: 190 * 16 }) }, /Ship on your own/],
  [{ brandId: 99_999 }, /brand again/],
  [{ tags: [...'abcdef'] }, /hashtags/],
  [{ price: 600, shippingPayerId: api.ShippingPayer.Id.SELLER }, /more than you earn/],
  [{ categoryId: 40101, imei: '490154203237519' }, /IMEI isn’t valid/],
])('a listing with %j is refused', async (fields, message) => {
  const ben = await seller()
  expect(await ben.refusal(await ben.terms(fields))).toMatchObject({ status: 400, message })
})

test('a lowest price at which delivery would cost more than the sale earns is no reason to refuse the listing', async () => {
  const ben = await seller()
  // The check of delivery against earnings looks at the price of 1200 alone. The lowest price is
  // stored as it was given.
  const smart = { isAutoPriceDrop: true, minPriceForAutoPriceDrop: 800 }
  await ben.list(await ben.terms({ price: 1200, shippingPayerId: api.ShippingPayer.Id.SELLER, ...smart }))
  expect(await backend.control.findItems({ keyword: 'brass lamp' })).toMatchObject([{ smartPricingFloor: 800 }])
})

// A lowest price may equal the price. Above it, it is dropped without a refusal: at 1900, a floor
// of 2000 is stored as null.
test.each([
  { price: 2000, smartPricingFloor: 2000 },
  { price: 1900, smartPricingFloor: null },
])('an item at $price keeps a lowest price of 2000 as $smartPricingFloor', async (expected) => {
  const ben = await seller()
  const smart = { isAutoPriceDrop: true, minPriceForAutoPriceDrop: 2000 }
  await ben.list(await ben.terms({ price: expected.price, ...smart }))
  expect(await backend.control.findItems({ keyword: 'brass lamp' })).toMatchObject([expected])
})

test('a lowest offer lies below the price', async () => {
  const ben = await seller()
  const { AUTO_ACCEPT_USER_STATUS_ON: userStatus } = api.AutoAcceptUserStatus
  // The price is 2000 by default, so this lowest offer is exactly equal to it, and equal is
  // already too high.
  const offerConfig = new api.OfferConfig({ autoAccept: new api.AutoAcceptConfig({ userStatus, minPrice: 2000 }) })
  expect(await ben.refusal({ ...(await ben.terms()), offerConfig })).toMatchObject({ message: /below your price/ })
})

test('fees count only for the price that they were worked out for', async () => {
  const ben = await seller()
  // Both sets of terms are right in themselves and only wrong when mixed. First the fees for the
  // cheap item come with the dear one, then the dear item comes with its own payload but the cheap
  // one's total.
  const [cheap, dear] = [await ben.terms(), await ben.terms({ price: 90_000 })]
  expect(await ben.refusal({ ...cheap, item: dear.item })).toMatchObject({ code: 'ITEM_STATE_CHANGED' })
  expect(await ben.refusal({ ...dear, fees: cheap.fees })).toMatchObject({ code: 'ITEM_STATE_CHANGED' })
})

test('a phone’s details show to everybody, its IMEI and lowest price only to the seller', async () => {
  const ben = await seller()
  const secrets = { imei: '490154203237518', minPriceForAutoPriceDrop: 1500 }
  // The value id names the second storage and its first carrier, and gives '128 GB' and 'Unlocked'
  // below. The IMEI has the right check digit.
  const phone = { categoryId: 40101, metadataValueId: 'phone.2.carrier.1', isAutoPriceDrop: true, ...secrets }
  const { id, dataSet } = await ben.list(await ben.terms(phone))
  expect(dataSet?.itemDetails[id]).toMatchObject(secrets)

  // This call has no token. A stranger still learns that the IMEI was verified, but gets blanks
  // for the number itself and for the lowest price.
  const seen = (await backend.call(`GET /v1/item/${id}`, api.ItemsResponse)).dataSet?.itemDetails[id]
  expect(seen).toMatchObject({ imei: '', minPriceForAutoPriceDrop: 0, imeiVerified: true })
  expect(seen?.facetValues.map(({ value }) => value)).toEqual(['128 GB', 'Unlocked'])
})

test('nobody reaches another seller’s item or draft', async () => {
  const [ben, cora] = [await seller(), await seller('cora@example.com')]
  const { id } = await ben.list(await ben.terms())
  const [{ draftItemId } = { draftItemId: '' }] = await ben.drafts()
  const { token } = cora

  const refusals = [
    await backend.refusal(`PUT /v1/item/${id}`, { token, body: new api.UpdateItemRequest(await cora.terms()) }),
    await backend.refusal(`GET /v1/item/${id}/offer_config`, { token }),
    await backend.refusal('POST /v1/items/deactivate', {
      token,
      body: new api.PostDeactivateItemsRequest({ itemIds: [id] }),
    }),
    await backend.refusal(`GET /v1/draft_items/${draftItemId}`, { token }),
  ]
  // Items are public, so touching another seller's is forbidden; a draft is private, and looks as
  // if it weren't there.
  expect(refusals.map(({ status }) => status)).toEqual([403, 403, 403, 404])
  // Listing with Ben's draft id and deleting that id both succeed for Cora, but mustn't touch his
  // row. His three drafts are still there afterwards.
  await cora.list({ ...(await cora.terms()), draftItemId })
  const body = new api.DeleteDraftItemsRequest({ ids: [draftItemId] })
  await backend.call('POST /v1/draft_items/delete', api.Empty, { token, body })
  expect(await ben.drafts()).toHaveLength(3)
})

test('all of a seller’s listings go off sale and back on, and what is sold stays sold', async () => {
  const { token } = await seller()
  const count = async (status: 'ON_SALE' | 'SOLD_OUT') =>
    (await backend.control.findItems({ seller: 'ben@example.com', status })).length
  // Counted beforehand, so that the test doesn't depend on how many sample items Ben has.
  const [onSale, sold] = [await count('ON_SALE'), await count('SOLD_OUT')]

  const off = new api.PostDeactivateItemsRequest({ deactivateAll: true })
  const { itemIds } = await backend.call('POST /v1/items/deactivate', api.ItemsResponse, { token, body: off })
  expect([itemIds.length, await count('ON_SALE')]).toEqual([onSale, 0])
  // Activation takes the ids that the other call answered with, so exactly what went off sale
  // comes back. The sold items were never among them.
  await backend.call('POST /v1/items/activate', api.ItemsResponse, {
    token,
    body: new api.PostActivateItemsRequest({ itemIds }),
  })
  expect([await count('ON_SALE'), await count('SOLD_OUT')]).toEqual([onSale, sold])
})

test('a new item is told to whoever has the bell on for its seller, and to whoever searches for it', async () => {
  const { control } = backend
  const ben = await seller()
  const ana = await control.signIn('ana@example.com')
  const { token } = ana
  const post = (path: string, body: Message) => backend.call(`POST /v1/${path}`, api.Empty, { token, body })
  await post('push/token', new api.PushTokenRequest({ pushToken: 'phone' }))
  const saveSearch = (keyword: string) => {
    const condition = new api.SearchCondition({ criteria: new api.SearchCriteria({ keyword }) })
    return post('search/conditions', new api.SaveSearchConditionRequest({ condition }))
  }
  await saveSearch('brass lamp')
  const heard = async () => (await control.outbox(ana.user.id)).map(({ text }) => text)

  // The form is sent twice, and Ana still hears of the item once.
  await ben.list(await ben.terms())
  await ben.list(await ben.terms())
  expect(await heard()).toEqual(['New in your saved searches: Brass lamp'])
  const updates = new api.PutNotificationSettingsSellerUpdatesRequest({ isEnabled: true })
  await post('notification/settings/seller_updates/1002', updates)
  // The first search has told of one today, and the bell tells of what is new in the second.
  await saveSearch('lamp')
  // A new token makes this another item instead of a repeat of the first.
  await ben.list({ ...(await ben.terms()), exhibitToken: 'form-2' })
  expect((await heard()).slice(1)).toEqual(['Ben Okafor has listed Brass lamp for $20.00'])
})

test('whoever likes an item hears of a drop by hand or by an edit, once a day', async () => {
  const { control } = backend
  const ben = await seller()
  const { id } = await ben.list(await ben.terms({ price: 6000 }))
  const { token, user } = await control.signIn('ana@example.com')
  const body = new api.PushTokenRequest({ pushToken: 'phone' })
  await backend.call('POST /v1/push/token', api.PushTokenResponse, { token, body })
  await backend.call(`POST /v1/item/${id}/like`, api.LikeItemResponse, { token })
  // The new terms bring fees for the new price, as an edit is held to them like a listing.
  async function edit(price: number) {
    const body = new api.UpdateItemRequest(await ben.terms({ price }))
    await backend.call(`PUT /v1/item/${id}`, api.UpdateItemResponse, { token: ben.token, body })
  }
  // The offer is fetched before it is accepted: the second call names no price, so it can only
  // mean the one shown by the first.
  async function dropByHand() {
    const path = `/v1/item/${id}/price_drop`
    await backend.call(`GET ${path}`, api.GetItemPriceDropResponse, { token: ben.token })
    await backend.call(`POST ${path}`, api.Empty, { token: ben.token })
  }

  // The edit to $50.00 is told. The drop on the same day, which leaves $45.00 if each takes a
  // tenth off, isn't. A day later the next drop reaches $40.50 and is told. The last edit, to
  // $41.00, raises the price, so there is nothing to tell even though another day has passed.
  await edit(5000)
  await dropByHand()
  await control.passTime(DAY)
  await dropByHand()
  await control.passTime(DAY)
  await edit(4100)
  expect((await control.outbox(user.id)).map(({ text }) => text)).toEqual([
    'Brass lamp is $50.00 now.',
    'Brass lamp is $40.50 now.',
  ])
})
