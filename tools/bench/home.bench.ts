import { mkdirSync, writeFileSync } from 'node:fs'
import { type App, startApp } from '../../journeys/support/app.ts'
import { pull } from '../../journeys/support/refresh.ts'
import { EXPO_ENV, folderOf } from '../bundle.ts'
import { launchChromium } from '../chromium.ts'
import { run } from '../run.ts'
import { median, report } from './report.ts'

const BARE = 'dist/bare'
const RUNS = 21

mkdirSync(BARE, { recursive: true })
writeFileSync(`${BARE}/index.html`, '<!doctype html><div id="root"></div><script src="/index.js" defer></script>')
run(
  `expo export:embed --platform web --dev false --minify true --entry-file tools/bench/BareScreen.tsx --bundle-output ${BARE}/index.js`,
  {
    env: EXPO_ENV,
    stdio: 'ignore',
  },
)

/** From the start of the navigation until an item's photo has loaded, is on the screen, and is part of a live tile. */
type Times = { loaded: number; painted: number; live: number }

declare global {
  var firstPhoto: { [Moment in keyof Times]: PromiseWithResolvers<number> }
}

function watchPhotos() {
  const moment = () => Promise.withResolvers<number>()
  globalThis.firstPhoto = { loaded: moment(), painted: moment(), live: moment() }

  function onLoad({ target }: Event) {
    if (!(target instanceof HTMLImageElement) || !target.src.includes('/img/photo/')) return
    firstPhoto.loaded.resolve(performance.now())
    if (!target.closest('[inert]')) firstPhoto.live.resolve(performance.now())
  }
  document.addEventListener('load', onLoad, true)

  // The browser reports the painting of elements that are marked by then.
  new MutationObserver(() => {
    for (const photo of document.querySelectorAll('img[src*="/img/photo/"]')) photo.setAttribute('elementtiming', '')
  }).observe(document, { subtree: true, childList: true })
  new PerformanceObserver((entries) => {
    for (const { startTime } of entries.getEntries()) firstPhoto.painted.resolve(startTime)
  }).observe({ type: 'element' })
}

async function startWatched(folder: string) {
  const app = await startApp({ folder, browser })
  await app.page.addInitScript(watchPhotos)
  return app
}

async function coldStart({ page, origin }: App): Promise<Times> {
  await page.goto('about:blank')
  await (await page.context().newCDPSession(page)).send('Network.clearBrowserCache')
  // Asked only afterwards: a question brings a script of its own into the page.
  await page.goto(origin, { waitUntil: 'networkidle' })
  return page.evaluate(async () => {
    const { loaded, painted, live } = firstPhoto
    const times = { loaded: await loaded.promise, painted: await painted.promise, live: await live.promise }
    localStorage.clear()
    return times
  })
}

const browser = await launchChromium()
const [bare, home] = [await startWatched(BARE), await startWatched(folderOf('web'))]
const rounds: Record<'bare' | 'home', Times>[] = []

for (let round = 0; round <= RUNS; round++) rounds.push({ bare: await coldStart(bare), home: await coldStart(home) })
// The first round warms the backends.
rounds.shift()

await home.control.clearLogs()
const refresh = home.page.getByRole('button', { name: 'Refresh' })
await Promise.all([home.page.waitForResponse(/\/v1\/home\?/), pull(home)])
await refresh.waitFor()
const requests = (await home.control.requests()).filter(({ path }) => path !== '/v1/track')

await Promise.all([bare.close(), home.close()])
await browser.close()

const ms = (screen: 'bare' | 'home', moment: keyof Times) => median(rounds.map((round) => round[screen][moment]))

for (const moment of ['loaded', 'painted'] as const) {
  const [bareMs, homeMs] = [ms('bare', moment), ms('home', moment)]
  const detail = `${Math.round(homeMs)} ms against ${Math.round(bareMs)} ms`
  report(`Home: first photo ${moment}, in bare screens`, homeMs / bareMs, { atMost: 2 }, detail)
}
console.log(`     Home takes presses after ${Math.round(ms('home', 'live'))} ms`)
report('Home: requests for one pull', requests.length, { atMost: 1 })
