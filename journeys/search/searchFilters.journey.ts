import { expect } from 'vitest'
import { testIDs } from '../../src/design/testIDs.ts'
import type { App } from '../support/app.ts'
import { journey } from '../support/journey.ts'
import { expectRoute } from '../support/navigation.ts'
import { skipSavePrompt } from '../support/savePrompt.ts'
import { searchFor } from '../support/searchBar.ts'

const sheet = ({ page }: App) => page.getByRole('dialog').first()
const press = (app: App, name: string | RegExp) => sheet(app).getByRole('button', { name, exact: true }).click()
const tick = (app: App, name: string | RegExp) =>
  sheet(app).getByRole('checkbox', { name, exact: true }).first().click()
const filterButton = ({ page }: App) => page.getByRole('button', { name: 'Open filters' })
const badge = ({ page }: App) =>
  page.getByTestId(testIDs.components.WithBadge('SearchResultsFilter').badgeCount.ID ?? '')
const chip = ({ page }: App, name: string | RegExp) => page.getByRole('button', { name, exact: true })

const searches = async ({ control }: App) =>
  (await control.requests({ method: 'POST', path: '/v1/search' })).map(({ body }) => body)

async function openResults(app: App, keyword: string) {
  await searchFor(app, keyword)
  await chip(app, 'Brand').waitFor()
  // Arriving later, this search's event would pass for that of the next one.
  await expect.poll(() => app.control.events({ eventId: 'search' })).not.toEqual([])
  await app.control.clearLogs()
}

/** Closes the sheet and answers the requests of the searches that this caused. */
async function showResults(app: App, closeButton = 'Show results') {
  expect(await searches(app)).toEqual([])
  await press(app, closeButton)
  await expectRoute(app, 'SearchResult')
  await expect.poll(() => app.control.events({ eventId: 'search' })).not.toEqual([])
  const sent = await searches(app)
  await app.control.clearLogs()
  return sent
}

journey('all choices of the filter sheet make one search, and reset keeps keyword and sort', async (app) => {
  await skipSavePrompt(app)
  await app.open()
  await openResults(app, 'leather')
  await filterButton(app).click()

  await press(app, /^Sort by/)
  await press(app, 'Lowest price')
  await press(app, 'Go back')
  await press(app, /^Category/)
  await press(app, 'Women')
  await press(app, 'Shoes')
  await tick(app, 'Boots')
  await tick(app, 'Heels')
  await app.screenshot('filters/category')
  await press(app, 'Go back')
  await press(app, /^Brand/)
  await tick(app, 'Alderwyn')
  await tick(app, 'Brisca Lane')
  await app.screenshot('filters/brand')
  await press(app, 'Go back')
  await press(app, 'Sold')
  await sheet(app).getByText('Boots, Heels').waitFor()
  await app.screenshot('filters/root')
  // The field reports a second after the last key. On however slow a machine, the sheet must close before that.
  await app.page.evaluate(`{ const wait = setTimeout
    globalThis.setTimeout = (task, ms, ...rest) => wait(task, ms === 1000 ? 600_000 : ms, ...rest) }`)
  await sheet(app).getByRole('textbox', { name: 'Max' }).fill('120')

  const criteria = {
    keyword: 'leather',
    sort: 'LOWEST_PRICE',
    categoryId: [expect.any(Number), expect.any(Number)],
    brandId: [101, 102],
    status: ['SOLD_OUT', 'TRADING'],
    maxPrice: 12000,
  }
  expect(await showResults(app)).toMatchObject([{ criteria, searchType: 'SEARCH_FILTER' }])
  // Category, its size group, brand, status and price.
  expect(await badge(app).innerText()).toBe('5')

  await filterButton(app).click()
  await sheet(app).getByRole('textbox', { name: 'Max' }).scrollIntoViewIfNeeded()
  await app.screenshot('filters/price')
  await sheet(app).getByRole('textbox', { name: 'Min' }).fill('20')
  await press(app, 'Reset')
  for (const name of ['Min', 'Max'])
    await expect.poll(() => sheet(app).getByRole('textbox', { name }).inputValue()).toBe('')
  const [afterReset] = await showResults(app)
  expect(afterReset?.criteria).toMatchObject({ keyword: 'leather', sort: 'LOWEST_PRICE' })
  for (const key of ['categoryId', 'brandId', 'status', 'minPrice', 'maxPrice'])
    expect(afterReset?.criteria).not.toHaveProperty(key)
  expect(await badge(app).count()).toBe(0)
})

journey('the sheet of a chip ticks values and resets them', async (app) => {
  await skipSavePrompt(app)
  await app.open()
  await openResults(app, 'boots')
  await chip(app, 'Brand').click()
  expect(await sheet(app).getByRole('button', { name: 'Reset' }).isDisabled()).toBe(true)
  await tick(app, /^Quillane/)
  await app.screenshot('filters/facet')
  expect(await showResults(app)).toMatchObject([{ criteria: { brandId: [113] }, searchType: 'SEARCH_FACET' }])

  await chip(app, 'Brand').click()
  await press(app, 'Reset')
  expect((await showResults(app))[0]?.criteria).not.toHaveProperty('brandId')
})

journey('a typed ZIP code is checked before the distance counts from it', async (app) => {
  await skipSavePrompt(app)
  await app.open()
  await openResults(app, 'chair')
  await filterButton(app).click()
  await press(app, /^Meetup/)
  await press(app, '10 mi')
  const zipCode = sheet(app).getByRole('textbox', { name: 'ZIP code' })

  await zipCode.fill('941')
  await press(app, 'Show results')
  await sheet(app).getByText('Enter a ZIP code with five digits').waitFor()
  expect(await sheet(app).getByRole('button', { name: 'Show results' }).isDisabled()).toBe(true)
  await zipCode.fill('99501')
  await zipCode.press('Enter')
  await sheet(app).getByText('Meetups aren’t offered in this area yet.').waitFor()
  await app.screenshot('filters/zip-code')

  await zipCode.fill('10001')
  expect(await showResults(app)).toMatchObject([{ criteria: { distance: 10 }, defaultBuyerZipCode: '10001' }])
})

journey('another address becomes the default one and the place of the search', async (app) => {
  await skipSavePrompt(app)
  await app.openAs('ana@example.com')
  await openResults(app, 'chair')
  await chip(app, /Meetup|Distance/).click()
  await press(app, /Linden Place/)
  await sheet(app)
    .getByRole('button', { name: /Linden Place/, pressed: true })
    .waitFor()
  await press(app, '25 mi')
  await app.screenshot('filters/addresses')
  expect(await showResults(app, 'Close')).toMatchObject([{ criteria: { distance: 25 }, defaultBuyerZipCode: '10001' }])
})
