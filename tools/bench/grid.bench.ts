import { PHONE, startApp } from '../../journeys/support/app.ts'
import { report } from './report.ts'

const TILES_PER_SCREEN = 3 * (PHONE.height / 129)
/** A brisk flick that never slows down. */
const POINTS_PER_SECOND = 2000

const app = await startApp()
await app.open('/gallery/item-grid')
await app.page.getByRole('img', { name: 'Teapot' }).first().waitFor()
await app.page.waitForLoadState('networkidle')
await app.slowDownCpu(4)

const { frames, mostTiles } = await app.page.getByTestId('gallery.grid').evaluate(async (grid, speed) => {
  const list = [grid, ...grid.querySelectorAll('div')].find((view) => view.scrollHeight > 10 * view.clientHeight)
  if (!list) throw new Error('The grid does not scroll')
  const nextFrame = () => new Promise<number>(requestAnimationFrame)
  const photos = list.getElementsByTagName('img')
  const frames: number[] = []
  let mostTiles = 0

  const end = list.scrollHeight - list.clientHeight
  const start = await nextFrame()
  for (let last = start, offset = 0; offset < end; ) {
    const now = await nextFrame()
    frames.push(now - last)
    last = now
    offset = ((now - start) / 1000) * speed
    list.scrollTop = offset
    mostTiles = Math.max(mostTiles, [...photos].filter((photo) => photo.alt).length)
  }
  return { frames, mostTiles }
}, POINTS_PER_SECOND)
await app.close()

const slowShare = (100 * frames.filter((duration) => duration > 50).length) / frames.length
report('1,000 tiles at 4× slowdown: frames over 50 ms, %', slowShare, { atMost: 5 }, `${frames.length} frames`)
report('1,000 tiles: screens of tiles mounted', mostTiles / TILES_PER_SCREEN, { atMost: 3 }, `${mostTiles} tiles`)
