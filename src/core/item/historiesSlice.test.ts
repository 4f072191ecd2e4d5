import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { fetchRecentlyViewedItems } from '@/core/api/endpoints/history'
import { getItemDetails } from '@/core/api/endpoints/item'
import { api } from '@/schema/api'
import { fetchHistoryPage } from './historiesSlice'

test('a look at the latest few moves them to the front and leaves a long list and its paging alone', async () => {
  const { dispatch, getState, control } = await startTestApp({ signedInAs: 'new@example.com' })
  const viewed = (await control.findItems({ status: 'ON_SALE' })).slice(0, 53).map(({ id }) => id)
  for (const id of viewed) await dispatch(getItemDetails({ id })).unwrap()
  const newestFirst = viewed.toReversed()

  await dispatch(fetchHistoryPage())
  const again = newestFirst.splice(30, 1)
  await dispatch(getItemDetails({ id: again.join() }))
  await dispatch(fetchRecentlyViewedItems({ request: new api.RecentlyViewedRequest({ limit: 20 }) }))
  expect(getState().histories.rows).toEqual([...again, ...newestFirst.slice(0, 49)])

  await dispatch(fetchHistoryPage(getState().histories.nextKey))
  expect(getState().histories).toMatchObject({ rows: [...again, ...newestFirst], nextKey: undefined })
})
