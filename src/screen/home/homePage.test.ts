/*
 * Checks the pure functions that shape a Home page and its tabs. Pages are built from short pairs
 * of kind and index, and results are reduced to such pairs again, so a case compares the order and
 * the pointers of components at a glance. The cases cover folding the likes and views lists,
 * joining a further page, and choosing which tabs get a screen.
 */
import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { aggregateFavoriteIfNeed, appendPage, toHomePage } from './homePage'
import { shownTabs } from './shownTabs'

const { ITEM_LIST, FAVORITES, FAQ, TOP_SEARCH } = api.HomeComponent.Kind
const { SEARCH, MY_LIKES, RECENT_VIEW_SERVER } = api.HomeItemListContent.Type

type Place = [kind: number, index: number]

const pageOf = (places: Place[], contents: object, next = '') =>
  api.HomeResponse.fromObject({
    layout: { components: places.map(([kind, index]) => ({ kind, index })) },
    contents,
    next,
  })

const placesOf = ({ layout }: api.HomeResponse) => layout?.components.map(({ kind, index }) => [kind, index])

const search: Place = [ITEM_LIST, 0]
const likes: Place = [ITEM_LIST, 1]
const views: Place = [ITEM_LIST, 2]
/**
 * No case sends ten item lists, so index 9 points at nothing.
 */
const missing: Place = [ITEM_LIST, 9]
const faq: Place = [FAQ, 1]

// In the second case the likes and views lists stand at 1 and 3. Both go, and FAVORITES enters at
// 1, with that position as its index.
test.each<[string, Place[], Place[]]>([
  ['one list stays', [search, likes, faq], [search, likes, faq]],
  ['two fold where the first stood', [search, likes, faq, views, search], [search, [FAVORITES, 1], faq, search]],
  ['a double goes too', [views, search, likes, views], [[FAVORITES, 0], search]],
  ['a missing list does not count', [likes, missing], [likes, missing]],
])('favorites: %s', (_, sent, stored) => {
  const response = pageOf(sent, { itemLists: [{ type: SEARCH }, { type: MY_LIKES }, { type: RECENT_VIEW_SERVER }] })
  expect(placesOf(aggregateFavoriteIfNeed(response))).toEqual(stored)
  // The response passed in must keep its own layout, as folding works on a copy.
  expect(placesOf(response)).toEqual(sent)
})

test('a further page points into the grown lists, and single contents that are shown stay', () => {
  const places: Place[] = [
    [ITEM_LIST, 0],
    [TOP_SEARCH, 0],
  ]
  const held = pageOf(places, { itemLists: [{ title: 'a' }], topSearchContent: { title: 'held' } }, 'two')
  const page = pageOf(places, {
    itemLists: [{ title: 'b' }],
    topSearchContent: { title: 'new' },
    tipsContent: { title: 'tips' },
  })

  const joined = appendPage(toHomePage(held, 'view'), page)
  // One item list is held, so the new page's list 0 becomes list 1. TOP_SEARCH has no list to grow
  // and keeps index 0.
  expect(placesOf(joined)).toEqual([...places, [ITEM_LIST, 1], [TOP_SEARCH, 0]])
  expect(joined).toMatchObject({ viewId: 'view', next: '' })
  expect(joined.contents).toMatchObject({
    itemLists: [{ title: 'a' }, { title: 'b' }],
    topSearchContent: { title: 'held' },
    tipsContent: { title: 'tips' },
  })
})

const { BUY, FOR_YOU, LOCAL, CATEGORIES } = api.HomeTab

// Tabs without a screen are dropped, and if none is left ForYou stands alone without a position.
// BUY and FOR_YOU share a route, so the first one wins; CATEGORIES keeps position 3, its place in
// the list as sent.
test.each([
  [[], [{ tab: FOR_YOU, name: 'ForYou' }]],
  [[LOCAL, 99], [{ tab: FOR_YOU, name: 'ForYou' }]],
  [
    [BUY, LOCAL, FOR_YOU, CATEGORIES],
    [
      { tab: BUY, name: 'ForYou', position: 0 },
      { tab: CATEGORIES, name: 'Categories', position: 3 },
    ],
  ],
])('the tabs %j give each route one screen', (tabs, shown) => {
  const Screen = () => null
  const screens = { [BUY]: Screen, [FOR_YOU]: Screen, [CATEGORIES]: Screen }
  expect(
    shownTabs(
      tabs.map((tab) => api.TabContent.fromObject({ tab })),
      screens,
    ),
  ).toEqual(shown)
})
