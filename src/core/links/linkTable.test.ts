/*
 * Pins down what the link table opens, which links it refuses and which need a signed-in user. It
 * also holds the table and the Android settings in `app.json` together, so a path added to one
 * alone fails here.
 */
import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import appConfig from '../../../app.json'
import { linkTable, matchLink } from './linkTable'

const { SearchType } = api.TrackRequest
const match = (path: string, isPush = false) => matchLink(new URL(`vendaro://app${path}`), { isPush })

// The ids are expected decoded, so 'a%2Fb' arrives as 'a/b', and a trailing slash makes no
// difference. The last column is undefined where no user is needed.
test.each([
  ['/item/m1/?sv=2', 'ItemDetail', { itemId: 'm1' }, undefined],
  ['/item/a%2Fb', 'ItemDetail', { itemId: 'a/b' }, undefined],
  ['/u/1002', 'PublicProfile', { userId: '1002' }, undefined],
  ['/u/self', 'PublicProfile', { userId: '0' }, undefined],
  ['/home?tab=Browse', 'Home', { screen: 'Categories' }, undefined],
  ['/home', 'Home', { screen: 'ForYou' }, undefined],
  [
    '/search/?keyword=lamp',
    'SearchResult',
    { criteria: { keyword: 'lamp' }, searchType: SearchType.SEARCH_DEEPLINK },
    undefined,
  ],
  ['/search?keyword=constructor', 'SearchResult', { criteria: { keyword: 'constructor' } }, undefined],
  ['/order/m1', 'OrderStatus', { itemId: 'm1' }, true],
  [
    '/chat?item_id=m1&guest_id=7&open_chat_prompt=meetup_survey',
    'Chat',
    { itemId: 'm1', guestId: '7', onOpenNavigationDestination: 'meetup-survey' },
    true,
  ],
])('%s opens %s', (path, name, params, needsUser) => {
  // A partial match: fields that a row leaves out, such as the search type of the 'constructor'
  // keyword, go unchecked.
  expect(match(path)?.opening).toMatchObject({ name, params })
  expect(match(path)?.needsUser).toBe(needsUser)
})

// Names that every plain object inherits, such as 'constructor' or '__proto__', must not pass as
// ids, because a lookup by such a key finds something that is no record. '%5F_proto__' shows that
// the test has to come after decoding, and '%E0%A4' is a cut-off UTF-8 sequence that can't be
// decoded at all. As a search keyword 'constructor' is fine.
test.each([
  '/',
  '/item/',
  '/item/m1/buy',
  '/item/%E0%A4',
  '/balance/transfer',
  '/constructor',
  '/item/__proto__',
  '/featured/%5F_proto__',
  '/u/constructor',
  '/chat?item_id=__proto__&guest_id=7',
  '/chat?item_id=m1&guest_id=toString',
  '/home?conversation_id=__proto__',
])('%s is not in the table', (path) => expect(match(path)).toBeUndefined())

test('Android hands the app the web links that the table knows', () => {
  const filters = appConfig.expo.android.intentFilters.flatMap(({ data }) => data)
  // Filter entries without a path prefix are left out of the comparison.
  const paths = filters.flatMap(({ pathPrefix }) => pathPrefix ?? [])
  // Android compares prefixes, so the ':id' is cut from the table's paths. Both lists are sorted
  // because order doesn't matter, but a prefix listed twice would fail.
  expect(paths.sort()).toEqual([...linkTable.keys()].map((path) => path.replace(':id', '')).sort())
})

test('a search from a push says so, and never takes over an open result list', () => {
  expect(match('/search?keyword=a', true)?.opening).toMatchObject({
    type: 'PUSH',
    params: { searchType: SearchType.SEARCH_PUSH },
  })
})

test('a conversation id wins over the item chat, which needs both of its ids', () => {
  // The result carries the conversation id in place of an opening, even though both ids of the
  // item chat are there.
  expect(match('/chat?item_id=m1&guest_id=7&conversation_id=c1')).toEqual({ conversationId: 'c1', needsUser: true })
  expect(match('/chat?item_id=m1')?.opening).toBeUndefined()
})
