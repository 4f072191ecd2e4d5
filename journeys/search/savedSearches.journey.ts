import { expect } from 'vitest'
import { testIDs } from '../../src/design/testIDs.ts'
import type { App } from '../support/app.ts'
import { journey } from '../support/journey.ts'
import { expectRoute } from '../support/navigation.ts'
import { standInsOf } from '../support/standIns.ts'

const CONDITIONS = '/v1/search/conditions'

const rows = ({ page }: App) => page.getByRole('button', { name: /.More options$/ })
/** From top to bottom. A list reuses its rows, so their order in the page says nothing. */
async function titles(app: App) {
  const tops = await rows(app).evaluateAll((all) => all.map((row) => row.getBoundingClientRect().top))
  return (await rows(app).allInnerTexts())
    .map((text, index) => ({ title: text.split('\n')[0], top: tops[index] ?? 0 }))
    .sort((a, b) => a.top - b.top)
    .map(({ title }) => title)
}

const openTab = ({ page }: App) => page.getByRole('tab', { name: /Saved searches/ }).click()

async function chooseInMenu(app: App, row: number, option: string) {
  const title = app.page.getByText((await titles(app))[row] ?? '', { exact: true })
  await rows(app).filter({ has: title }).first().getByRole('button', { name: 'More options' }).click()
  await app.page.getByRole('menuitem', { name: option, exact: true }).click()
}

journey('saved searches are pinned, removed, brought back with their pin, and sorted', async (app) => {
  const { page, control } = app
  await app.openAs('ana@example.com')
  await openTab(app)
  await expect.poll(() => rows(app).count()).toBe(4)
  const last = (await titles(app))[3]
  await app.screenshot('saved-searches/list')

  await chooseInMenu(app, 3, 'Pin')
  await page.getByText('Search pinned').waitFor()
  const pinned = await titles(app)
  expect(pinned[0]).toBe(last)

  await control.addFault({ kind: 'crash', method: 'DELETE', path: '/v1/search/condition/*', times: 1 })
  await chooseInMenu(app, 0, 'Remove')
  await expect.poll(() => control.requests({ method: 'DELETE' })).toMatchObject([{ status: 500 }])
  await page.getByTestId(testIDs.components.toast.body.ID).filter({ hasNotText: 'Search pinned' }).waitFor()
  expect(await titles(app)).toEqual(pinned)

  await chooseInMenu(app, 2, 'Pin')
  await expect.poll(async () => (await titles(app))[1]).toBe(last)
  const twoPinned = await titles(app)
  await chooseInMenu(app, 1, 'Remove')
  await page.getByText('Search removed').waitFor()
  expect(await titles(app)).not.toContain(last)
  await page.getByRole('button', { name: 'Undo', exact: true }).click()
  await expect.poll(() => control.requests({ method: 'POST', path: CONDITIONS })).toMatchObject([{ status: 200 }])

  await page.getByRole('button', { name: 'Sort', exact: true }).click()
  await page.getByRole('button', { name: 'A to Z' }).click()
  await expect
    .poll(() => control.requests({ method: 'GET', path: CONDITIONS }))
    .toContainEqual(expect.objectContaining({ query: { sort: '3' }, status: 200 }))
  await expect.poll(() => rows(app).count()).toBe(4)
  expect((await titles(app)).slice(0, 2)).toEqual(twoPinned.slice(0, 2))
  expect(await control.requests({ method: 'POST', path: '/v1/search/condition/pin' })).toHaveLength(2)
})

journey('a failed list offers a retry; an empty one leads to the search bar', async (app) => {
  const { page, control } = app
  await control.addFault({ kind: 'crash', method: 'GET', path: CONDITIONS })
  await app.openAs('new@example.com')
  await openTab(app)
  await page.getByRole('button', { name: 'Try again' }).waitFor()
  await control.clearFaults()
  await page.getByRole('button', { name: 'Try again' }).click()
  await page.getByText('Save your searches').waitFor()
  await app.screenshot('saved-searches/empty')
  await page.getByRole('button', { name: 'Search items' }).click()
  await page.getByText('Your recent searches will show up here.').waitFor()
})

journey('maintenance during the first load never reads as "nothing saved"', async (app) => {
  const { page, control } = app
  await app.openAs('ana@example.com')
  // The start reads them too, and must not use the fault up.
  await expect.poll(() => control.requests({ method: 'GET', path: CONDITIONS })).toHaveLength(1)
  await control.addFault({ kind: 'refuse', code: 'DOWN_FOR_MAINTENANCE', method: 'GET', path: CONDITIONS, times: 1 })
  await openTab(app)
  await page.getByText('Sorry for the wait').waitFor()
  await page.getByRole('button', { name: 'Close' }).click()
  await expect.poll(() => rows(app).count()).toBe(4)
})

journey('a link to the saved searches brings them up to date in their order, and a mere visit doesn’t', async (app) => {
  const { page, control } = app
  const sorts = async () => (await control.requests({ method: 'GET', path: CONDITIONS })).map(({ query }) => query.sort)
  const loads = async () => (await sorts()).length
  await app.openAs('ana@example.com')
  await openTab(app)
  await expect.poll(() => rows(app).count()).toBe(4)
  await page.getByRole('button', { name: 'Sort', exact: true }).click()
  await page.getByRole('button', { name: 'A to Z' }).click()
  await expect.poll(async () => (await sorts()).at(-1)).toBe('3')
  await page.getByRole('tab', { name: /For you/ }).click()
  const before = await loads()
  await openTab(app)
  await page.getByRole('tab', { name: /For you/ }).click()
  expect(await loads()).toBe(before)
  for (const time of [1, 2]) {
    await standInsOf(app).emit('appLinks.url', 'vendaro://app/home?tab=savedsearches')
    await expect.poll(loads).toBe(before + time)
    expect((await sorts()).at(-1)).toBe('3')
  }
  await expectRoute(app, 'SavedSearches')
})
