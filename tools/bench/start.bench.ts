import { globSync } from 'node:fs'
import { basename } from 'node:path'
import { type App, startApp } from '../../journeys/support/app.ts'
import { pull } from '../../journeys/support/refresh.ts'
import { folderOf } from '../bundle.ts'
import { launchChromium } from '../chromium.ts'
import { bundleBare } from './bare/bundleBare.ts'
import { modulesRun, settled, startMeasuredApp } from './instruments.ts'
import { median, report } from './report.ts'

const RUNS = 7
const OTHER_SCREENS = globSync('src/screen/**/*{Screen,Navigator,Sheet}.tsx', { exclude: ['src/screen/home/**'] }).map(
  (file) => basename(file, '.tsx'),
)

const bareFolder = bundleBare('BareScreen')
const browser = await launchChromium()

const measured = await startMeasuredApp({ folder: folderOf('web'), browser })
await measured.open()
await measured.page.locator('img[src*="/img/photo/"]').first().waitFor()
await settled(measured)
const modules = await modulesRun(measured)
const screens = OTHER_SCREENS.filter((name) => modules.names.includes(name))

await measured.control.clearLogs()
await Promise.all([measured.page.waitForResponse(/\/v1\/home\?/), pull(measured)])
await settled(measured)
const requests = (await measured.control.requests()).filter(({ path }) => path !== '/v1/track')
await measured.close()

const WATCH_PHOTOS = `globalThis.firstPhoto = new Promise((resolve) => document.addEventListener('load',
  ({ target }) => target.src?.includes('/img/photo/') && resolve(performance.now()), true))`

/** From the start of the navigation until an item's photo has loaded. */
async function coldStart({ page, origin }: App) {
  await page.goto('about:blank')
  await (await page.context().newCDPSession(page)).send('Network.clearBrowserCache')
  await page.goto(origin, { waitUntil: 'networkidle' })
  return page.evaluate<number>('firstPhoto.finally(() => localStorage.clear())')
}

async function medianStart(folder: string) {
  const app = await startApp({ folder, browser })
  await app.page.addInitScript(WATCH_PHOTOS)
  const times = []
  for (let run = 0; run < RUNS; run++) times.push(await coldStart(app))
  await app.close()
  return median(times)
}

const [bareMs, homeMs] = [await medianStart(bareFolder), await medianStart(folderOf('web'))]
await browser.close()

const time = `${Math.round(homeMs)} ms, or ${(homeMs / bareMs).toFixed(1)} bare screens`
report('Start: modules that have run when Home takes presses', modules.count, { atMost: 1600 }, time)
report('Start: their size, MB', modules.bytes / 1e6, { atMost: 3.4 })
report('Start: screens of other features among them', screens.length, { atMost: 0 }, screens.join(' '))
report('Home: requests for one pull', requests.length, { atMost: 1 })
