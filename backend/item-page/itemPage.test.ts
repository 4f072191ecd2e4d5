/*
 * Checks the item page and the rules around it through the backend's routes: similar items, the
 * view count, local delivery, status changes and the cart. Most tests list a new teapot of Ben's
 * and act on it as different people. The delivery test instead builds its own in-memory backend
 * and calls the functions directly, because it has to alter an address in the database.
 */
import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { features } from '../features.ts'
import { createBackend } from '../frame/backend.ts'
import { toItemDetail } from '../items/itemMessages.ts'
import { createItem, getItem } from '../items/items.ts'
import { withBackend } from '../testing.ts'
import { ANA, BEN, CORA } from '../users/sampleUsers.ts'

const backend = withBackend()
const { ON_SALE, STOP, SOLD_OUT } = api.Item.Status

const tokenOf = async (name: string) => (await backend.control.signIn(`${name}@example.com`)).token
/**
 * A new listing per test starts without views, buyers or cart entries from the others.
 */
const listTeapot = async () => (await backend.control.listItem({ seller: 'ben@example.com', name: 'Teapot' })).id
const cartRequest = (...itemIds: string[]) =>
  api.PostCartEntriesRequest.fromObject({ cartEntries: itemIds.map((itemId) => ({ item: { itemId } })) })

test('similar items are others on sale, the same kind first, and come with their records', async () => {
  const [camera] = await backend.control.findItems({ status: 'ON_SALE', keyword: 'film camera' })
  const token = await tokenOf('ben')
  const path = `GET /v1/item/${camera?.id}/details`
  const { next } = await backend.call(path, api.ItemDetailResponse, { token })
  // The similar items are on the second page, which is asked for with the token from the first.
  const { contents } = await backend.call(`${path}?pageToken=${next}`, api.ItemDetailResponse, { token })

  // The list holds ids, and the records come from the data set beside it. An id without a record
  // becomes undefined and fails the status check below.
  const items = contents?.itemListContents[0]?.itemIds.map((id) => contents.dataSet?.items[id]) ?? []
  expect(items[0]?.categoryId).toBe(camera?.categoryId)
  expect(
    items.filter((item) => item?.status !== ON_SALE || item.id === camera?.id || item.sellerId === '1002'),
  ).toEqual([])
})

test('a visit counts once, and not for the seller', async () => {
  const id = await listTeapot()
  const visit = async (name: string, query = '') =>
    backend.call(`GET /v1/item/${id}/details${query}`, api.ItemDetailResponse, { token: await tokenOf(name) })
  // The inner visit runs first and opens page one; its token then opens page two. Together they
  // must count as one view.
  await visit('ana', `?pageToken=${(await visit('ana')).next}`)
  await visit('ben')
  // Ben's first visit is over by now, so a count of 1 shows that the seller's own visit added
  // nothing.
  expect((await visit('ben')).contents?.dataSet?.items[id]?.pageViews).toBe(1)
})

test('who lives out of the partner’s reach is offered no local delivery, unless it is the only way', () => {
  const { db } = createBackend(features, ':memory:')
  // Moves Ana's address away from the lamp's area, while Cora's stays as it was.
  db.run('UPDATE addresses SET zipCode = 10001 WHERE userId = ?', ANA)
  const lamp = {
    sellerId: BEN,
    name: 'Lamp',
    photos: [],
    categoryId: 1,
    price: 2000,
    zipCode: '94103',
    localPartnerId: 1,
  }
  // Creates a new lamp for each call and counts the local partners that its details offer to the
  // given user.
  const partnersFor = (userId: number | undefined, shippingClassId: number | null) => {
    const item = getItem(db, createItem(db, { ...lamp, shippingClassId }))
    return toItemDetail({ db, userId, url: (path) => path }, item).localDeliveryItemInfoObjects.length
  }
  // With shipping available, Ana is offered no partner. With a null shipping class, local delivery
  // is the only way left and is still shown.
  expect([partnersFor(ANA, 2), partnersFor(ANA, null)]).toEqual([0, 1])
  // The seller, a buyer within reach and a signed-out viewer each see the partner.
  expect([partnersFor(BEN, 2), partnersFor(CORA, 2), partnersFor(undefined, 2)]).toEqual([1, 1, 1])
})

test('only the seller changes a listing’s status, and not around a sale', async () => {
  const id = await listTeapot()
  const refusal = async (name: string, status: api.Item.Status) => {
    const body = new api.UpdateItemStatusRequest({ status })
    return (await backend.refusal(`PUT /v1/item/${id}/status`, { token: await tokenOf(name), body })).status
  }
  // Stopping is a status that a seller may set, so this refusal is about who asks.
  expect(await refusal('ana', STOP)).toBe(403)
  // Ben owns the item, so here it is the status itself that is refused.
  expect(await refusal('ben', SOLD_OUT)).toBe(400)
  await backend.control.changeItem({ id, status: 'TRADING', buyer: 'ana@example.com' })
  // Putting an item on sale is normally allowed to Ben; the trade that has begun is what blocks
  // it.
  expect(await refusal('ben', ON_SALE)).toBe(400)
})

test('the cart takes an item once, never one’s own, and no more than fifty', async () => {
  const [id, token] = [await listTeapot(), await tokenOf('new')]
  const add = 'POST /v1/cart/entries'
  // The same id is sent twice in one request and must give one entry.
  const cart = await backend.call(add, api.PostCartEntriesResponse, { token, body: cartRequest(id, id) })
  expect(cart.cartEntries.flatMap(({ itemGroup }) => itemGroup?.items)).toMatchObject([{ itemId: id }])
  expect(await backend.refusal(add, { token: await tokenOf('ben'), body: cartRequest(id) })).toMatchObject({
    status: 400,
  })

  // Fifty items on top of the teapot would make 51. Those without a shipping class are left out,
  // since they are no goods for the cart.
  const fifty = (await backend.control.findItems({ status: 'ON_SALE' }))
    .filter(({ shippingClassId }) => shippingClassId !== null)
    .slice(-50)
    .map((item) => item.id)
  expect(await backend.refusal(add, { token, body: cartRequest(...fifty) })).toMatchObject({
    code: 'INSUFFICIENT_STORAGE',
  })
  // The teapot alone is left, so the refused request added none of its items.
  expect((await backend.call('GET /v1/cart/entries', api.GetCartEntriesResponse, { token })).cartEntries).toHaveLength(
    1,
  )
})
