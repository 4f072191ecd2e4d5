/*
 * Checks how the selling tab's stored list takes failures, changed searches and odd pages. Both
 * tests start the test app and dispatch the same fetch thunk as the screen, then read the list
 * through `selectTab`.
 */
import { expect, test, vi } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { encodeProtobuf } from '@/core/api/encode'
import { fetchProfileSellingTab } from '@/core/api/endpoints/profile'
import { faceOf } from '@/core/store/pagedList'
import { api } from '@/schema/api'
import { selectTab, sellingTabClosed } from './myTransactionsSlice'

const tab = api.ProfileSellingTab.Kind.Kind_LISTINGS

test('held rows outlast a failure and the screen only as the answer to the same search', async () => {
  const app = await startTestApp({ signedInAs: 'ben@example.com' })
  const face = () => {
    const list = selectTab(app.getState(), 'selling', tab)?.list
    return list && faceOf(list)
  }
  async function search(keyword: string | undefined, fails = false) {
    // The fault fires once, so it hits only the fetch right below and the next search gets
    // through.
    if (fails) await app.control.addFault({ kind: 'crash', path: '/v1/profile/selling', times: 1 })
    await app.dispatch(fetchProfileSellingTab({ tab, keyword, sort: api.MyTransactionsSortOption.Kind.Kind_NEWEST }))
    return face()
  }

  await search(undefined)
  // Closing after a load without a keyword deletes nothing, so the failure that follows still
  // finds rows of the same search to keep.
  app.dispatch(sellingTabClosed(tab))
  expect(await search(undefined, true)).toBe('rows')
  expect(await search('puzzle', true)).toBe('failed')
  expect(await search('puzzle')).toBe('rows')
  // The held rows now answer 'puzzle', so this time closing drops the whole entry.
  app.dispatch(sellingTabClosed(tab))
  expect(face()).toBeUndefined()
})

test('a further page without a list ends it, whatever it names as the next one', async () => {
  const app = await startTestApp({ signedInAs: 'ben@example.com' })
  const load = (nextPageToken?: string) =>
    app.dispatch(fetchProfileSellingTab({ tab, nextPageToken, sort: api.MyTransactionsSortOption.Kind.Kind_NEWEST }))
  const list = () => selectTab(app.getState(), 'selling', tab)?.list
  await load()
  const rows = list()?.rows

  const page = new api.GetMyTransactionsResponse({ nextPageToken: 'elsewhere' })
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response(encodeProtobuf(page)))
  // The first load must have left a next key: without a token this would count as a first page,
  // and 'elsewhere' would be kept.
  await load(list()?.nextKey)
  expect(list()).toMatchObject({ rows, nextKey: undefined, nextPageStatus: 'idle' })
})
