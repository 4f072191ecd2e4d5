/*
 * Wraps a walk through the app in a test. Each test starts its own app in a browser that the
 * file's tests share, and a failed walk leaves a screenshot and logs before the app closes.
 */
import { writeFileSync } from 'node:fs'
import type { Browser } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { launchChromium } from '../../tools/chromium.ts'
import { type App, type AppOptions, type FirstApp, startApp } from './app.ts'

let browser: Promise<Browser> | undefined
afterAll(async () => (await browser)?.close())

/** One user's way through the app, on a phone and a backend of its own. An uncaught error in the page fails it. */
export function journey(name: string, walk: (app: FirstApp) => Promise<void>, options: AppOptions = {}) {
  test(name, async () => {
    // The promise is kept rather than the browser, so the first test launches it and later ones
    // wait for the same one.
    browser ??= launchChromium()
    const app = await startApp({ ...options, browser: await browser })
    try {
      await walk(app)
      // Stands inside the `try`, so that a page error leaves evidence just as a failed step does.
      expect(app.pageErrors).toEqual([])
    } catch (error) {
      // The test's name becomes a file name: "Pay: card & cash" turns into "failed/Pay-card-cash".
      await keepEvidence(app, `failed/${name.replace(/\W+/g, '-').slice(0, 80)}`)
      throw error
    } finally {
      await app.close()
    }
  })
}

async function keepEvidence(app: App, name: string) {
  await app.screenshot(name)
  const { pageErrors, consoleLines, control } = app
  const [requests, events] = await Promise.all([control.requests(), control.events()])
  writeFileSync(`output/${name}.json`, JSON.stringify({ pageErrors, consoleLines, requests, events }, null, 2))
  console.error(`Screenshot and logs: output/${name}.{png,json}`)
}
