/*
 * Checks that Home's first photos appear before the script with the screens has loaded, and that
 * nothing moves when it arrives. The network is steered from two sides: page routes delay or abort
 * the script, and backend faults hold the data. The look of the first photo is taken before the
 * script is let through and compared afterwards.
 */
import { expect } from 'vitest'
import { type App, DESKTOP, PHONE } from '../support/app.ts'
import { button, heading } from '../support/composedPages.ts'
import { journey } from '../support/journey.ts'
import { expectRoute } from '../support/navigation.ts'

const LAST_SCRIPT = '**/Navigator-*.js'

const firstPhoto = ({ page }: App) => page.locator('img[src*="/img/photo/"]').first()
const lookOf = async (app: App) => [await firstPhoto(app).getAttribute('src'), await firstPhoto(app).boundingBox()]

for (const viewport of [PHONE, DESKTOP]) {
  journey(
    `at ${viewport.width} points the top of Home shows before the screens’ script, and stays in place when that comes`,
    async (app) => {
      // The route handler waits for this promise, so the script stays out until the test resolves
      // it.
      const scriptMayCome = Promise.withResolvers<void>()
      await app.page.route(LAST_SCRIPT, (route) => scriptMayCome.promise.then(() => route.continue()))
      // The banner above the photos is decided by two other answers.
      await app.control.addFault({ kind: 'hold', path: '/v1/home', times: 1 })
      await app.page.goto(app.origin, { waitUntil: 'commit' })
      await expect.poll(() => app.control.events()).not.toEqual([])
      await expect.poll(() => app.control.requests({ path: '/v1/home' })).toHaveLength(1)
      await app.control.releaseAnswers()

      await firstPhoto(app).waitFor()
      await app.page.evaluate(() => document.fonts.ready)
      await app.screenshot(`home/preview-${viewport.width}`)
      const look = await lookOf(app)
      const events = (await app.control.events()).map(({ eventId }) => eventId)
      // The preview may log nothing but launch events, since no screen is running yet.
      expect(events.filter((id) => !id.endsWith('launch'))).toEqual([])

      scriptMayCome.resolve()
      await heading(app, 'Popular right now').waitFor()
      // Source, position and size must all be equal, and the data must not have been asked for
      // twice.
      expect(await lookOf(app)).toEqual(look)
      expect(await app.control.requests({ path: '/v1/home' })).toHaveLength(1)
      await firstPhoto(app).click()
      await expectRoute(app, 'ItemDetail')
    },
    { viewport },
  )
}

journey('a script that fails to come is said so, and a retry brings the app', async (app) => {
  await app.page.route(LAST_SCRIPT, (route) => route.abort(), { times: 1 })
  await app.page.goto(app.origin)
  await button(app, 'Try again').click()
  await heading(app, 'Popular right now').waitFor()
})

journey('the scripts that Home’s first photo waits for hold no animation, gesture or sheet library', async (app) => {
  const page = await (await fetch(app.origin)).text()
  const paths = [...page.matchAll(/<script src="(.+?)"/g)].map(([, path]) => path)
  const withWorklets: unknown[] = []
  // A script that holds worklets contains this marker in its text.
  for (const path of paths) {
    if ((await (await fetch(app.origin + path)).text()).includes('__workletHash')) withWorklets.push(path)
  }
  // Without this check an empty list of scripts would pass the next one.
  expect(paths).toContainEqual(expect.stringContaining('showApp'))
  expect(withWorklets).toEqual([])
})
