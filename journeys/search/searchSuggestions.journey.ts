import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, goBack } from '../support/navigation.ts'
import { skipSavePrompt } from '../support/savePrompt.ts'
import { searchField, searchFor } from '../support/searchBar.ts'

const SUGGESTIONS = '/v1/suggest/searches'

const recentSearches = (app: App) => button(app, 'Remove recent search').locator('..')

async function searchAndReturn(app: App, keyword: string) {
  await searchFor(app, keyword)
  await expect.poll(() => app.page.evaluate('localStorage.recentSearches')).toContain(keyword)
  await goBack(app)
  await expectRoute(app, 'ForYou')
}

journey('a suggestion is searched, and stands first among the recent searches after a restart', async (app) => {
  const { page, control } = app
  await page.clock.install()
  await skipSavePrompt(app)
  await app.open()
  await searchAndReturn(app, 'Quillane Boots')
  await searchAndReturn(app, 'camera')

  await searchField(app).fill('')
  await page.clock.pauseAt((await page.evaluate<number>('Date.now()')) + 5000)
  await control.clearLogs()
  const asked: string[] = []
  page.on('request', (request) => request.url().includes(SUGGESTIONS) && asked.push(request.url()))
  for (const letter of 'boots') {
    await page.clock.runFor(200)
    await page.keyboard.type(letter)
  }
  await page.clock.runFor(299)
  expect(asked).toEqual([])
  await page.clock.runFor(1)
  await page.clock.resume()
  await page.getByRole('button', { name: /^ankle boots/ }).hover()
  await app.screenshot('search/suggestions')

  await page.mouse.wheel(0, 500)
  await expect.poll(() => page.evaluate('document.activeElement.tagName')).not.toBe('INPUT')
  await page.getByRole('button', { name: /^quillane boots/ }).click()
  await expectRoute(app, 'SearchResult', { criteria: { keyword: 'quillane boots' } })
  await page
    .getByRole('button', { name: /Quillane.*boots/ })
    .first()
    .waitFor()
  expect(await searchField(app).inputValue()).toBe('quillane boots')
  const requests = await control.requests({ method: 'GET', path: SUGGESTIONS })
  expect(requests.map(({ query }) => query)).toEqual([{ keyword: 'boots', limit: '30' }])

  await goBack(app)
  await app.open()
  await searchField(app).click()
  await expect
    .poll(() => recentSearches(app).allInnerTexts())
    .toEqual([expect.stringMatching(/^quillane boots/), expect.stringMatching(/^camera/)])
  await app.screenshot('search/recent')

  await recentSearches(app).first().getByLabel('Remove recent search').click()
  await expect.poll(() => recentSearches(app).count()).toBe(1)
  await recentSearches(app).click()
  await expectRoute(app, 'SearchResult', { criteria: { keyword: 'camera' } })
})

journey('a late answer does not refill an emptied field, and the back button ends the search', async (app) => {
  const { page, control } = app
  await app.open()
  await control.addFault({ kind: 'hold', method: 'GET', path: SUGGESTIONS, times: 1 })
  await searchField(app).fill('boots')
  await expect.poll(() => control.requests({ method: 'GET', path: SUGGESTIONS })).toHaveLength(1)
  await page.getByRole('button', { name: 'Clear text' }).click()
  await control.releaseAnswers()
  await page.getByText('Your recent searches will show up here.').waitFor()
  await app.screenshot('search/no-recent')

  await searchField(app).fill('cam')
  await page.getByRole('button', { name: /^camcorders/ }).waitFor()
  await expect.poll(() => control.events({ eventId: 'search_suggest_view' })).toHaveLength(1)

  await goBack(app)
  await page.getByRole('tab', { name: /For you/ }).waitFor()
  expect(await searchField(app).inputValue()).toBe('')
})
