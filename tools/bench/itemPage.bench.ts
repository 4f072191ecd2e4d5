import { startApp } from '../../journeys/support/app.ts'
import { folderOf } from '../bundle.ts'
import { median, report } from './report.ts'

const RUNS = 9

const app = await startApp({ folder: folderOf('web') })
const { page } = app
await app.openAs('ana@example.com')
const tiles = page.locator('img[src*="/img/photo/"][alt]:not([alt=""])')
await tiles.first().waitFor()
await page.waitForLoadState('networkidle')
await app.control.addFault({ kind: 'hold', path: '/v1/item/*/details' })
await app.slowDownCpu(4)

/** From the lifting of the finger to the end of the first frame that holds the tile's photo, the title and a price. */
function watchTap(tile: HTMLImageElement) {
  const known = new Set(document.images)
  const isDrawn = () =>
    [...document.querySelectorAll('[role=heading]')].some(
      (heading) => heading.textContent === tile.alt && heading.parentElement?.textContent.includes('$'),
    ) && [...document.images].some((image) => !known.has(image) && image.src === tile.src && image.complete)

  function measure({ timeStamp }: Event) {
    const report = () => document.body.setAttribute('data-tap-time', String(performance.now() - timeStamp))
    const look = () => (isDrawn() ? setTimeout(report) : requestAnimationFrame(look))
    requestAnimationFrame(look)
  }
  document.body.removeAttribute('data-tap-time')
  addEventListener('pointerup', measure, { once: true, capture: true })
}

const times: number[] = []
for (let run = 0; run < RUNS; run++) {
  const tile = tiles.nth(run % 3)
  await tile.hover()
  await tile.evaluate(watchTap)
  await tile.click({ delay: 80 })
  times.push(Number(await page.locator('body[data-tap-time]').getAttribute('data-tap-time')))
  const back = page.getByRole('button', { name: 'Go back' })
  await back.click()
  await back.waitFor({ state: 'detached' })
  await page.evaluate('new Promise(requestIdleCallback)')
}
await app.close()

const all = times.map(Math.round).join(' ')
report('Tap on a tile to photo, title and price at 4× slowdown, ms', median(times), { atMost: 100 }, all)
