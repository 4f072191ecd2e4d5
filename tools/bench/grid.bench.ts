import sharp from 'sharp'
import type { App } from '../../journeys/support/app.ts'
import { launchChromium } from '../chromium.ts'
import { bundleBare } from './bare/bundleBare.ts'
import { componentsDrawn, openMetrics, screensMounted, scrollInSteps, startMeasuredApp } from './instruments.ts'
import { median, report } from './report.ts'

const ROW_HEIGHT = 129
const WARM_UP_ROWS = 30
const ROWS_A_TURN = 28
const TURNS = 9

/** As an image server would send them: 200 pixels for a tile. */
async function serveSmallPictures({ page, backend }: App) {
  const large = await fetch(`${backend.origin}/img/photo/1f4f7/plain/0/front.webp`)
  const body = await sharp(await large.arrayBuffer())
    .resize(200)
    .toBuffer()
  await page.route('**/img/photo/**', (route) => route.fulfill({ body, contentType: 'image/webp' }))
}

async function openList(folder?: string) {
  const app = await startMeasuredApp({ folder, browser })
  await serveSmallPictures(app)
  await app.open('/gallery/item-grid')
  const photos = app.page.getByTestId('gallery.grid').locator('img[src*="/img/photo/"]')
  const scroll = (rows: number) => scrollInSteps(photos, ROW_HEIGHT, rows)
  await scroll(WARM_UP_ROWS)
  const metrics = await openMetrics(app)

  async function cpuOfTurn() {
    const before = await metrics.read()
    await scroll(ROWS_A_TURN)
    return (await metrics.read()).cpuSeconds - before.cpuSeconds
  }
  return { app, photos, scroll, cpuOfTurn }
}

const bareFolder = bundleBare('BareList')
const browser = await launchChromium()
const [bare, grid] = [await openList(bareFolder), await openList()]

const drawn = await componentsDrawn(grid.app, () => grid.scroll(ROWS_A_TURN))
const [ratios, screens]: [number[], number[]] = [[], []]
for (let turn = 0; turn < TURNS; turn++) {
  ratios.push((await grid.cpuOfTurn()) / (await bare.cpuOfTurn()))
  screens.push(await screensMounted(grid.photos))
}
await Promise.all([bare.app.close(), grid.app.close()])
await browser.close()

const turns = ratios.map((ratio) => ratio.toFixed(2)).join(' ')
report('1,000 tiles: components drawn for a row', drawn.all / ROWS_A_TURN, { atMost: 80 })
report('1,000 tiles: main-thread CPU against a bare list', median(ratios), { atMost: 1.5 }, turns)
report('1,000 tiles: screens mounted', Math.max(...screens), { atMost: 3 })
