import { startApp } from '../../journeys/support/app.ts'
import { folderOf } from '../bundle.ts'
import { median, report } from './report.ts'

const TAPS = 11

/** From the end of the press until the frame after the chip has changed. */
const NEXT_REPAINT = `new Promise((resolve) => addEventListener('pointerup', ({ target, timeStamp }) => {
  const observer = new MutationObserver(() => {
    observer.disconnect()
    requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - timeStamp)))
  })
  observer.observe(target.closest('[aria-pressed]'), { attributeFilter: ['aria-pressed'] })
}, { once: true, capture: true }))`

const app = await startApp({ folder: folderOf('web') })
const { page } = app
const settled = () => page.evaluate('new Promise((resolve) => requestIdleCallback(resolve))')
const saveButton = page.getByRole('button', { name: 'Save this search' })

await app.open('/search?keyword=women')
await saveButton.waitFor()
await page.waitForLoadState('networkidle')
await app.slowDownCpu(4)

const times: number[] = []
for (let tap = 0; tap < TAPS; tap++) {
  await page.evaluate(`void (globalThis.repaint = ${NEXT_REPAINT})`)
  await Promise.all([
    page.waitForResponse(/\/v1\/search$/),
    page.getByRole('button', { name: 'Free shipping' }).click(),
  ])
  times.push(await page.evaluate<number>('repaint'))
  await saveButton.waitFor()
  await settled()
}
await app.close()

const detail = `slowest ${Math.round(Math.max(...times))} ms`
report('Search: ms from a tap to its chip’s repaint, CPU 4 times slower', median(times), { atMost: 100 }, detail)
