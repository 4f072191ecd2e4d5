/*
 * Checks the search grid against a test app, from the dispatched operation down to the rows in the
 * store. The cases cover paging, overlapping requests and an answer that arrives after the page
 * was reloaded.
 */
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { getFeaturedPage } from '@/core/api/endpoints/featuredPage'
import { api } from '@/schema/api'
import { fetchSearchAllList } from './featuredPageOperations'

const id = 'slow-sundays'

/**
 * Loads the page first, since the grid lives inside its store entry. The grid is returned as a
 * function because the state is replaced on each update, and a stored value would go stale. Each
 * load passes on the initRequestTime held at that moment.
 */
async function openPage() {
  const app = await startTestApp()
  await app.dispatch(getFeaturedPage({ id }))
  const grid = () => app.getState().featuredPage.featured[id]?.searchResult
  const loadGrid = (nextKey?: string) =>
    app.dispatch(
      fetchSearchAllList({
        featuredPageId: id,
        criteria: new api.SearchCriteria(),
        nextKey,
        initRequestTime: grid()?.initRequestTime,
      }),
    )
  return { ...app, grid, loadGrid }
}

test('the grid loads one page at a time, and its first page replaces what it held', async () => {
  const { grid, loadGrid, control } = await openPage()
  // Both calls start before either has an answer, so the second meets the loading status of the
  // first and sends nothing.
  await Promise.all([loadGrid(), loadGrid()])
  expect(await control.requests({ path: '/v1/search' })).toHaveLength(1)
  const firstPage = grid()?.rows ?? []

  // Passing the key appends a page, and the test data gives the second page as many rows as the
  // first. The call without a key then starts over and leaves just the first page.
  await loadGrid(grid()?.nextKey)
  expect(grid()?.rows).toHaveLength(2 * firstPage.length)
  await loadGrid()
  expect(grid()?.rows).toEqual(firstPage)
})

test('a page of the grid that was asked for before a reload stays out of the new grid', async () => {
  const { grid, loadGrid, control, dispatch } = await openPage()
  await loadGrid()
  // Added after the first page has loaded, so that the one held answer is that of the next page.
  await control.addFault({ kind: 'hold', path: '/v1/search', times: 1 })
  const late = loadGrid(grid()?.nextKey)
  // Waits until the second request has really gone out. Without this the reload could come first,
  // and the late answer would not be late.
  await expect.poll(() => control.requests({ path: '/v1/search' })).toHaveLength(2)

  // The reload puts a fresh grid in place while the old request is still open. Once released, its
  // rows must not appear there, hence the empty rows and idle status.
  await dispatch(getFeaturedPage({ id }))
  await control.releaseAnswers()
  await late
  expect(grid()).toMatchObject({ rows: [], status: 'idle' })
})
