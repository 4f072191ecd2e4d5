/*
 * Tests the home slice in two ways. Some tests start a whole test app, load the first page and
 * inject faults through its control object, to check paging, failures and tracking end to end.
 * Others run handmade actions through the reducer, where the order of requests and answers can be
 * fixed exactly.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { archiveChats, getChatMessages } from '@/core/api/endpoints/chat'
import { getHome, getHomeRecommendedItems, getTabs } from '@/core/api/endpoints/home'
import { getItemDetails } from '@/core/api/endpoints/item'
import { deleteSearchCondition, getSearchResult } from '@/core/api/endpoints/search'
import { api } from '@/schema/api'
import { home_component_impression, home_item_tap } from './homeEvents'
import { loadHomePage, paginateHomeRecommendedItems } from './homeOperations'
import { homeSlice, selectHomeTabEntry } from './homeSlice'

const tab = api.HomeTab.FOR_YOU

/**
 * Starts each app test with the first page loaded. `entry` is a function because the state is
 * replaced on each change and must be read afresh.
 */
async function startHome() {
  const app = await startTestApp({ signedInAs: 'ana@example.com' })
  await app.dispatch(loadHomePage(tab))
  const entry = () => selectHomeTabEntry(app.getState(), tab)
  return {
    ...app,
    entry,
    // Reads `next` at the time of the call. At the end of the list it passes a blank value, which
    // the thunk's condition turns away.
    loadMore: () => app.dispatch(paginateHomeRecommendedItems({ next: entry().data?.next ?? '' })),
  }
}

test('further pages are asked for one at a time, repeat no item, survive a failure and end', async () => {
  const { entry, loadMore, control } = await startHome()
  // The fault hits one request only, so the loop below can go on from the same `next`.
  await control.addFault({ kind: 'crash', path: '/v1/home/recommended_items', times: 1 })
  await loadMore()
  expect(entry().nextPageStatus).toBe('failed')

  // Both calls of a pair start from the same `next`; the second must be turned away while the
  // first is loading, or items would repeat. The call after the loop checks that a finished list
  // sends no further request.
  while (entry().data?.next) await Promise.all([loadMore(), loadMore()])
  await loadMore()

  const grids = entry().data?.contents?.itemLists.filter(
    ({ type }) => type === api.HomeItemListContent.Type.PERSONALIZED_TIMELINE,
  )
  const itemIds = grids?.flatMap((grid) => grid.itemIds) ?? []
  expect(itemIds.length).toBeGreaterThan(200)
  expect(new Set(itemIds).size).toBe(itemIds.length)
  // The first grid came with the page, and one request failed.
  expect(await control.requests({ path: '/v1/home/recommended_items' })).toHaveLength(grids?.length ?? 0)
})

test('an overtaken load and a page of the list before are dropped', () => {
  const page = (next: string) => new api.HomeResponse({ next })
  // 'new' is requested while 'old' still runs, so the later answer to 'old' must not replace 'new
  // 2'. The further page was asked for from 'old 2', which the held list doesn't continue with, so
  // it is dropped and leaves nextPageStatus idle.
  const state = [
    getHome.pending('old', { tab }),
    getHome.pending('new', { tab }),
    getHomeRecommendedItems.pending('more', { start: 'old 2' }),
    getHome.fulfilled(page('new 2'), 'new', { tab }),
    getHome.fulfilled(page('old 2'), 'old', { tab }),
    getHomeRecommendedItems.fulfilled(page('old 3'), 'more', { start: 'old 2' }),
  ].reduce(homeSlice.reducer, homeSlice.getInitialState())

  expect(state.state[tab]).toMatchObject({ status: 'loaded', nextPageStatus: 'idle', data: { next: 'new 2' } })
})

test('the counts of the first page are out of date once a chat or a saved search is seen or removed, or a liked item seen, until it loads', () => {
  // Without a PRICE_DROPS card, looking at a liked item would not make the page out of date.
  const card = new api.HomeCardContent.Card({ type: api.HomeCardContent.Type.PRICE_DROPS })
  const cardContents = new api.HomeCardContent({ cards: [card] })
  const answer = new api.HomeResponse({ contents: new api.HomeContents({ cardContents }) })
  // A condition id above 0 marks the search as one of a saved condition; with 0 the result changes
  // no count.
  const search = (conditionId: number) =>
    getSearchResult.fulfilled(new api.SearchResponse(), 'x', { request: new api.SearchRequest({ conditionId }) })
  const read = getChatMessages.fulfilled(new api.ChatMessageResponse(), 'x', { itemId: 'm1', guestId: '1001' })
  const look = (liked: boolean) => {
    const itemPriceCTAContents = [new api.ItemDetailItemPriceCTAContent({ liked })]
    const contents = new api.ItemDetailContents({ itemPriceCTAContents })
    return getItemDetails.fulfilled(new api.ItemDetailResponse({ contents }), 'x', { id: 'm1' })
  }
  const removals = [
    archiveChats.fulfilled(new api.Empty(), 'x', { data: new api.ArchiveChatsRequest(), newestMessageId: 1 }),
    deleteSearchCondition.fulfilled(new api.Empty(), 'x', { id: 7 }),
  ]
  const load = [getHome.pending('home', { tab }), getHome.fulfilled(answer, 'home', { tab })]
  // Each call starts from a freshly loaded page and applies the given actions to it in order.
  const isOutOfDate = (...actions: UnknownAction[]) =>
    [...load, ...actions].reduce(homeSlice.reducer, homeSlice.getInitialState()).state[tab]?.isOutOfDate

  expect([search(0), look(false)].map((action) => isOutOfDate(action))).toEqual([false, false])
  const steps = [search(7), look(true), read, ...removals]
  expect(steps.map((action) => isOutOfDate(action))).toEqual(steps.map(() => true))
  // A load that succeeds clears the mark; in the next check a failed one leaves it, as the old
  // counts are still shown.
  expect(isOutOfDate(read, ...load)).toBe(false)
  expect(isOutOfDate(read, getHome.pending('home', { tab }), getHome.rejected(null, 'home', { tab }))).toBe(true)
})

test('an app-wide refusal ends the load and keeps the page; missing tabs are asked for once a page arrives', async () => {
  const { entry, dispatch, control, getState } = await startHome()
  const { data } = entry()
  await control.addFault({ kind: 'refuse', code: 'DOWN_FOR_MAINTENANCE' })
  // Page and tabs are refused together. The page loaded before must survive, while the tabs, which
  // never arrived, become an empty list instead of staying undefined.
  await Promise.all([dispatch(loadHomePage(tab)), dispatch(getTabs())])
  expect(entry()).toMatchObject({ status: 'failed', data })
  expect(getState().home.apiTabs).toMatchObject({ status: 'failed', data: [] })

  await control.clearFaults()
  await dispatch(loadHomePage(tab))
  // loadHomePage dispatches getTabs without awaiting it, so the tabs may arrive after the page's
  // thunk has ended, and the test has to poll.
  await expect.poll(() => getState().home.apiTabs.data?.length).toBeGreaterThan(0)
})

test('a tap names its component, and an impression only the components that were seen', async () => {
  const { entry, dispatch, control } = await startHome()
  const fieldsOf = async (eventId: string) => (await control.events({ eventId })).map(({ fields }) => fields)
  const { viewId, layout } = entry().data ?? {}
  // The index is looked up by id, so the test doesn't depend on where the component stands in the
  // page.
  const componentIndex = layout?.components.findIndex(({ id }) => id === 'new-arrivals')
  dispatch(home_item_tap.trackThunk({ tab, componentIndex, itemId: 'm1' }))
  // Only the given id may arrive, although the fill step knows the components of the whole page.
  dispatch(home_component_impression.trackThunk({ tab, componentIds: ['picked'] }))

  await expect
    .poll(() => fieldsOf('home_item_tap'))
    .toMatchObject([
      { homeViewId: viewId, componentIndex, componentId: 'new-arrivals', componentName: 'New arrivals', itemId: 'm1' },
    ])
  await expect
    .poll(() => fieldsOf('home_component_impression'))
    .toMatchObject([{ homeViewId: viewId, componentIds: ['picked'] }])
})
