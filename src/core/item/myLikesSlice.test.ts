import { expect, test, vi } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { getHome } from '@/core/api/endpoints/home'
import { addLikeItem, deleteLikeItem, getItemDetails } from '@/core/api/endpoints/item'
import { getItems } from '@/core/api/endpoints/items'
import { getMyLikes } from '@/core/api/endpoints/likes'
import { logout } from '@/core/store/authOperations'
import { api } from '@/schema/api'
import { myLikesSlice, selectIsItemLiked, selectLikeCount } from './myLikesSlice'

const LIKE_PATH = '/v1/item/*/like'
const METHODS = { like: 'POST', unlike: 'DELETE' }
type Press = keyof typeof METHODS

async function startWithItem() {
  const app = await startTestApp({ signedInAs: 'ana@example.com' })
  const { id } = await app.control.listItem({ seller: 'ben@example.com', name: 'Film camera' })
  const loadLikes = () => app.dispatch(getMyLikes({ data: new api.MyLikesRequest() })).unwrap()
  return {
    ...app,
    id,
    loadLikes,
    press: (press: Press) => app.dispatch((press === 'like' ? addLikeItem : deleteLikeItem)({ id })),
    showsLiked: () => selectIsItemLiked(app.getState(), id),
    isLikedOnBackend: async () => (await loadLikes()).itemIds.includes(id),
    sentMethods: async () => (await app.control.requests({ path: LIKE_PATH })).map(({ method }) => method),
  }
}

test('the heart follows every press at once, while the requests leave one after the other', async () => {
  const app = await startWithItem()
  await app.control.addFault({ kind: 'hold', path: LIKE_PATH })

  const presses = ['like', 'unlike', 'like', 'unlike'] as const
  const answers = presses.map((press) => {
    const answer = app.press(press)
    expect(app.showsLiked()).toBe(press === 'like')
    return answer
  })

  for (const [index, answer] of answers.entries()) {
    await expect.poll(app.sentMethods).toEqual(presses.slice(0, index + 1).map((press) => METHODS[press]))
    await app.control.releaseAnswers()
    await answer
    expect(app.showsLiked()).toBe(false)
  }
  expect(app.getState().myLikes.itemsState).toEqual({})
  expect(await app.isLikedOnBackend()).toBe(false)
})

test.each<[before: boolean, presses: Press[], failing: Press[], after: boolean]>([
  [false, ['like'], ['like'], false],
  [true, ['like'], ['like'], true],
  [true, ['unlike'], ['unlike'], true],
  [false, ['unlike'], ['unlike'], false],
  [false, ['like', 'unlike'], ['unlike'], true],
  [true, ['unlike', 'like'], ['like'], false],
  [false, ['like', 'unlike'], ['like', 'unlike'], false],
  [true, ['unlike', 'like'], ['unlike'], true],
])('liked %s, pressed %j with %j failing: ends as the backend has it, %s', async (before, presses, failing, after) => {
  const app = await startWithItem()
  if (before) await app.press('like')
  for (const press of failing) await app.control.addFault({ kind: 'crash', method: METHODS[press], path: LIKE_PATH })

  await Promise.all(presses.map(app.press))

  expect(app.getState().myLikes.itemsState[app.id]).toEqual(after ? { state: 'added' } : undefined)
  expect(await app.isLikedOnBackend()).toBe(after)
})

test('a page of likes that was under way during an unlike does not like the item again', async () => {
  const app = await startWithItem()
  await app.press('like')
  await app.control.addFault({ kind: 'hold', path: '/v1/likes/history' })
  const page = app.loadLikes()
  await expect.poll(() => app.control.requests({ path: '/v1/likes/history' })).toHaveLength(1)

  await app.press('unlike')
  await app.control.clearFaults()

  const { itemIds } = await page
  expect(itemIds).toContain(app.id)
  expect(itemIds.filter((id) => !selectIsItemLiked(app.getState(), id))).toEqual([app.id])
  expect(app.getState().myLikes.staleItemIds).toEqual({})
})

test.each([
  ['page', '/v1/item/*/details'],
  ['like', LIKE_PATH],
])('a like counts once when the answer of the %s comes last', async (late, path) => {
  const app = await startWithItem()
  const loadPage = () => app.dispatch(getItemDetails({ id: app.id }))
  const like = () => app.press('like')
  const count = () => selectLikeCount(app.getState(), app.getState().entity.items[app.id] ?? new api.Item())
  const [sendSlow, sendQuick] = late === 'page' ? [loadPage, like] : [like, loadPage]

  await app.control.addFault({ kind: 'hold', path })
  const slow = sendSlow()
  await expect.poll(() => app.control.requests({ path })).toHaveLength(1)
  await sendQuick()
  if (late === 'like') expect(count()).toBe(1)
  await app.control.releaseAnswers()
  await slow
  expect(count()).toBe(1)
})

test('presses that are answered without a count leave the others’ likes as they are', async () => {
  const app = await startWithItem()
  const items = { [app.id]: new api.Item({ id: app.id, likes: 12 }) }
  const dataSet = new api.DataSet({ items })
  app.dispatch(getItems.fulfilled(new api.ItemsResponse({ dataSet }), '', { ids: [app.id] }))
  const count = () => selectLikeCount(app.getState(), app.getState().entity.items[app.id] ?? new api.Item())

  for (const [press, total] of [
    ['like', 13],
    ['unlike', 12],
    ['like', 13],
  ] as const) {
    vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response())
    await app.press(press)
    expect(count()).toBe(total)
  }
})

test('a like that waits for its turn is not sent for the next user', async () => {
  const app = await startWithItem()
  await app.control.addFault({ kind: 'hold', path: LIKE_PATH, times: 1 })
  const answers = [app.press('unlike'), app.press('like')]
  await expect.poll(app.sentMethods).toEqual(['DELETE'])

  await app.dispatch(logout())
  await app.signIn('cora@example.com')
  await app.control.releaseAnswers()
  await Promise.all([...answers, app.press('unlike')])

  expect(await app.sentMethods()).toEqual(['DELETE', 'DELETE'])
  expect(app.showsLiked()).toBe(false)
})

test('home and item pages report likes, except for an item whose like was running when they were asked', () => {
  const { MY_LIKES } = api.HomeItemListContent.Type
  const homeArg = { tab: api.HomeTab.FOR_YOU }
  const home = api.HomeResponse.fromObject({
    contents: {
      itemLists: [
        { type: MY_LIKES, itemIds: ['kept', 'unliked-elsewhere'] },
        { type: MY_LIKES, itemIds: ['second-list'] },
      ],
    },
  })
  const details = api.ItemDetailResponse.fromObject({
    contents: {
      itemPriceCTAContents: [{ itemId: 'unliked-elsewhere' }, { itemId: 'running' }, { itemId: 'shown', liked: true }],
    },
  })

  const { itemsState } = [
    getHome.pending('home', homeArg),
    getHome.fulfilled(home, 'home', homeArg),
    addLikeItem.pending('like', { id: 'running' }),
    getItemDetails.pending('details', { id: 'shown' }),
    addLikeItem.fulfilled(new api.LikeItemResponse(), 'like', { id: 'running' }),
    getItemDetails.fulfilled(details, 'details', { id: 'shown' }),
  ].reduce(myLikesSlice.reducer, myLikesSlice.getInitialState())

  expect(Object.keys(itemsState).sort()).toEqual(['kept', 'running', 'shown'])
})
