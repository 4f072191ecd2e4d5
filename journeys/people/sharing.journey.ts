import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { bottomTab } from '../support/navigation.ts'
import { standInsOf } from '../support/standIns.ts'

const sheet = ({ page }: App) => page.getByRole('dialog', { name: 'Share' })
const listCamera = ({ control }: App) => control.listItem({ seller: 'ben@example.com', name: 'Film camera' })

journey('a visitor copies the link of an item, and hears of it only when that has worked', async (app) => {
  const { page, backend } = app
  const { id } = await listCamera(app)
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await app.open(`/item/${id}`)
  await button(app, 'Share').click()
  await sheet(app).getByText('Film camera').waitFor()

  await page.evaluate('navigator.clipboard.writeText = () => Promise.reject(new Error("Denied")); 0')
  await button(app, 'Copy link').click()
  await page.getByText(/Something went wrong/).waitFor()
  await app.screenshot('sharing/item')

  await page.evaluate('delete navigator.clipboard.writeText')
  await button(app, 'Copy link').click()
  await page.getByText(/^Link copied/).waitFor()
  await sheet(app).waitFor({ state: 'detached' })
  expect(await page.evaluate('navigator.clipboard.readText()')).toBe(`${backend.origin}/item/${id}?sv=lg`)
})

for (const [who, email, text, query] of [
  ['a visitor', undefined, /^I found Film camera on Vendaro\.$/, 'sv=lg'],
  ['a buyer', 'ana@example.com', /^I found Film camera .*FRIEND1001/, 'sv=0'],
  ['the seller', 'ben@example.com', /^I'm selling Film camera .*FRIEND1002/, 'sv=0'],
] as const) {
  journey(`"More options" hands the system what ${who} would say`, async (app) => {
    const { id } = await listCamera(app)
    await app.page.addInitScript('navigator.share = async (content) => { globalThis.shared = content }')
    await (email ? app.openAs(email, `/item/${id}`) : app.open(`/item/${id}`))
    await button(app, 'Share').click()
    await sheet(app).getByRole('button', { name: 'More options' }).click()
    await expect
      .poll(() => app.page.evaluate('globalThis.shared'))
      .toEqual({
        title: 'Film camera on Vendaro',
        text: expect.stringMatching(text),
        url: `${app.backend.origin}/item/${id}?${query}`,
      })
  })
}

journey('a hashtag is shared by the link to its search', async (app) => {
  const { page } = app
  await app.control.listItem({ seller: 'ben@example.com', name: 'Film camera', hashtags: ['onlyone'] })
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await app.open('/search/?hashtag=onlyone')
  await page.getByRole('button', { name: /^Share/ }).click()
  await button(app, 'Copy link').hover()
  await app.screenshot('sharing/hashtag')
  await button(app, 'Copy link').click()
  await page.getByText('Link copied').waitFor()
  expect(await page.evaluate('navigator.clipboard.readText()')).toBe(`${app.backend.origin}/search/?hashtag=onlyone`)
})

journey('a profile is shared by mail, and by the system’s sheet when no mail app opens', async (app) => {
  const standIns = standInsOf(app)
  await app.page.addInitScript('navigator.share = async (content) => { globalThis.shared = content }')
  const { id } = await app.openAs('ben@example.com')
  await bottomTab(app, 'Profile').click()
  await button(app, /^Share/).click()
  await sheet(app).getByText('Listings').waitFor()
  await standIns.set('otherApps.open', 'fail')
  await button(app, 'Email').click()

  const url = `${app.backend.origin}/u/${id}?sv=0`
  const text = expect.stringMatching(/^Take a look at what I'm selling.*FRIEND1002/)
  await expect.poll(() => app.page.evaluate('globalThis.shared')).toEqual({ title: 'Ben Okafor on Vendaro', text, url })
  expect(await standIns.given('otherApps.open')).toEqual([{ url: expect.stringContaining(encodeURIComponent(url)) }])
})
