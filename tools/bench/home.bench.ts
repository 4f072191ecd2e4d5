import { mkdirSync, writeFileSync } from 'node:fs'
import { type App, startApp } from '../../journeys/support/app.ts'
import { EXPO_ENV, folderOf } from '../bundle.ts'
import { launchChromium } from '../chromium.ts'
import { run } from '../run.ts'
import { median, report } from './report.ts'

const BARE = 'dist/bare'
const RUNS = 7

mkdirSync(BARE, { recursive: true })
writeFileSync(`${BARE}/index.html`, '<!doctype html><div id="root"></div><script src="/index.js" defer></script>')
run(
  `expo export:embed --platform web --dev false --minify true --entry-file tools/bench/BareScreen.tsx --bundle-output ${BARE}/index.js`,
  {
    env: EXPO_ENV,
    stdio: 'ignore',
  },
)

/** From the start of the navigation until the first photo of an item has loaded. */
async function timeToFirstPhoto({ page, open }: App) {
  await open()
  return page.evaluate<number>('firstPhoto')
}

async function startWatched(folder: string) {
  const app = await startApp({ folder, browser })
  await app.page.addInitScript(`globalThis.firstPhoto = new Promise((resolve) => document.addEventListener('load',
    ({ target }) => target.src?.includes('/img/photo/') && resolve(performance.now()), true))`)
  return app
}

async function coldStart(app: App) {
  await app.page.evaluate('localStorage.clear()')
  await app.page.goto('about:blank')
  await (await app.page.context().newCDPSession(app.page)).send('Network.clearBrowserCache')
  return timeToFirstPhoto(app)
}

const browser = await launchChromium()
const [bare, home] = [await startWatched(BARE), await startWatched(folderOf('web'))]
const times = { bare: [] as number[], home: [] as number[] }

// The first round warms the backends.
await timeToFirstPhoto(bare)
await timeToFirstPhoto(home)
for (let round = 0; round < RUNS; round++) {
  times.bare.push(await coldStart(bare))
  times.home.push(await coldStart(home))
  await home.page.waitForLoadState('networkidle')
}

await home.control.clearLogs()
const refresh = home.page.getByRole('button', { name: 'Refresh' })
await Promise.all([home.page.waitForResponse(/\/v1\/home\?/), refresh.click()])
await refresh.waitFor()
const requests = (await home.control.requests()).filter(({ path }) => path !== '/v1/track')

await Promise.all([bare.close(), home.close()])
await browser.close()

const [bareMs, homeMs] = [median(times.bare), median(times.home)]
const detail = `${Math.round(homeMs)} ms against ${Math.round(bareMs)} ms`
report('Home: time to the first photo, in bare screens', homeMs / bareMs, { atMost: 2 }, detail)
report('Home: requests for one pull', requests.length, { atMost: 1 })
