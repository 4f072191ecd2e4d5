/*
 * Tests likes through the backend's routes: the count after repeated calls, who may like, and how
 * the history pages and filters. The last test counts on the likes that the sample data gives Ana.
 */
import { expect, test } from 'vitest'
import { api, type Fields } from '../../src/schema/api.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

const history = (token: api.Token | null, request?: Fields<api.MyLikesRequest>) =>
  backend.call('POST /v1/likes/history', api.MyLikesResponse, { token, body: new api.MyLikesRequest(request) })

test('a repeated like or unlike changes nothing; sellers and strangers are refused', async () => {
  const { id } = await backend.control.listItem({ seller: 'ben@example.com', name: 'Teapot' })
  const { token } = await backend.control.signIn('ana@example.com')
  const counts = []
  // Each method goes out twice in a row, so the second and fourth calls are the repeats.
  for (const method of ['POST', 'POST', 'DELETE', 'DELETE']) {
    counts.push((await backend.call(`${method} /v1/item/${id}/like`, api.LikeItemResponse, { token })).count)
  }
  expect(counts).toEqual([1, 1, 0, 0])

  const seller = await backend.control.signIn('ben@example.com')
  expect(await backend.refusal(`POST /v1/item/${id}/like`, seller)).toMatchObject({ status: 400 })
  expect(await backend.refusal(`POST /v1/item/${id}/like`)).toMatchObject({ status: 401 })
})

test('the history pages newest first without gaps while likes go', async () => {
  const { token } = await backend.control.signIn('new@example.com')
  const ids = (await backend.control.findItems({ status: 'ON_SALE' })).slice(0, 23).map(({ id }) => id)
  // Liked from last to first, `ids[0]` has the latest like, and the history should come in the
  // order of `ids`.
  for (const id of ids.toReversed()) await backend.call(`POST /v1/item/${id}/like`, api.Empty, { token })

  const first = await history(token)
  // Unliking an item of the first page moves the later ones up by one. Paging by offset would skip
  // an item here; paging by a like's id doesn't.
  await backend.call(`DELETE /v1/item/${ids[0]}/like`, api.Empty, { token })
  const second = await history(token, { pageId: first.nextPageId })
  expect([...first.itemIds, ...second.itemIds]).toEqual(ids)
  expect([first.hasNext, second.hasNext, second.nextPageId]).toEqual([true, false, 0])
})

test('the history filters by status, brings its records and is empty for strangers', async () => {
  const { token } = await backend.control.signIn('ana@example.com')
  // The samples choose up to 7 + 3 items on sale and 2 sold ones for Ana, 12 together.
  expect((await history(token)).itemIds).toHaveLength(12)
  expect((await history(null)).itemIds).toEqual([])

  const { itemIds, dataSet } = await history(token, { itemStatus: api.MyLikesRequest.ItemStatus.SOLD_OUT })
  expect(itemIds).toHaveLength(2)
  for (const item of itemIds.map((id) => dataSet?.items[id])) {
    expect(item).toMatchObject({ itemDecorationRectangle: { text: 'Sold' }, buyerId: '' })
    expect(dataSet?.users[item?.sellerId ?? '']?.name).toBeTruthy()
  }
})
