import { mkdirSync } from 'node:fs'
import type { Browser, BrowserContext } from 'playwright-core'
import { createControlClient } from '../../backend/control/controlClient.ts'
import { startBackend } from '../../backend/server.ts'
import { folderOf } from '../../tools/bundle.ts'
import { launchChromium } from '../../tools/chromium.ts'
import { serveFolder } from '../../tools/serveFolder.ts'

export const PHONE = { width: 390, height: 844 }
export const DESKTOP = { width: 1280, height: 800 }

export type AppOptions = {
  viewport?: typeof PHONE
  hasTouch?: boolean
  /** The folder of the web bundle. */
  folder?: string
  /** Without one, the app gets a browser of its own. */
  browser?: Browser
}
/** The app on one phone. */
export type App = Awaited<ReturnType<typeof startPhone>>
export type FirstApp = Awaited<ReturnType<typeof startApp>>

/** A phone with nothing stored on it and a backend with fresh sample data. `open` starts the app. */
export async function startApp({
  viewport = PHONE,
  hasTouch,
  folder = folderOf('journeys'),
  browser,
}: AppOptions = {}) {
  const [host, backend, site] = await Promise.all([browser ?? launchChromium(), startBackend({}), serveFolder(folder)])
  const market = { origin: site.origin, backend, control: createControlClient(backend.origin), pageErrors: [] }
  const contexts: BrowserContext[] = []

  /** Somebody else's phone on the same backend. Its uncaught errors count too. */
  async function secondPhone() {
    const context = await host.newContext({ viewport, hasTouch, locale: 'en-US', timezoneId: 'America/Los_Angeles' })
    contexts.push(context)
    return startPhone(context, market)
  }

  return {
    ...(await secondPhone()),
    secondPhone,
    async close() {
      await Promise.all((browser ? contexts : [host]).map((owned) => owned.close()))
      site.close()
      await backend.close()
    },
  }
}

type Market = {
  origin: string
  backend: Awaited<ReturnType<typeof startBackend>>
  control: ReturnType<typeof createControlClient>
  pageErrors: string[]
}

async function startPhone(context: BrowserContext, market: Market) {
  const { origin, backend, control, pageErrors } = market
  context.setDefaultTimeout(20_000)
  await context.addInitScript(`globalThis.LOCAL_BACKEND_ORIGIN = ${JSON.stringify(backend.origin)}`)

  const page = await context.newPage()
  const consoleLines: string[] = []
  page.on('pageerror', (error) => pageErrors.push(error.stack ?? error.message))
  page.on('console', (message) => consoleLines.push(`${message.type()}: ${message.text()}`))

  /** Starts the app, or starts it again, with what it has stored. A path is the link that opens it. */
  async function open(path = '/') {
    const isWide = (page.viewportSize()?.width ?? 0) >= 600
    await page.goto(origin + path + (isWide ? `${path.includes('?') ? '&' : '?'}window` : ''))
    await page.getByTestId('app').waitFor()
  }

  return {
    ...market,
    page,
    consoleLines,
    open,
    /** Starts the app as a sample user who signed in on this phone earlier. */
    async openAs(email: string, path = '/') {
      const { token, user } = await control.signIn(email)
      await page.goto(`${origin}/metadata.json`)
      await page.evaluate((stored) => void Object.assign(localStorage, stored), {
        token: JSON.stringify(token),
        currentUser: JSON.stringify(user),
      })
      await open(path)
      return user
    },
    /** While it is off, every request fails as if nothing listened. */
    async setBackendReachable(isReachable: boolean) {
      const everything = `${backend.origin}/**`
      if (isReachable) await context.unroute(everything)
      else await context.route(everything, (route) => route.abort('connectionrefused'))
    },
    async slowDownCpu(rate: number) {
      await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate })
    },
    async screenshot(name: string) {
      mkdirSync('output', { recursive: true })
      await page.screenshot({ path: `output/${name}.png` })
    },
  }
}
