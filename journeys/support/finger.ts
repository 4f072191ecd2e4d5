import type { App } from './app.ts'

type Point = [x: number, y: number]
type Way = [from: Point, to: Point]

/** Moves real fingers, each from one point to another. Unlike a mouse, they scroll unless the app holds on to them. */
export const drag = (app: App, ...fingers: Way[]) => move(app, fingers, 12)

/** A quick drag as a busy app hears of it: all of it in one move. */
export const flick = (app: App, ...fingers: Way[]) => move(app, fingers, 1)

async function move({ page }: App, fingers: Way[], steps: number) {
  // After a page has closed, the app takes no touch for a moment. A click waits for that by itself.
  await page.getByTestId('press-guard').waitFor({ state: 'detached' })
  const device = await page.context().newCDPSession(page)
  for (let step = 0; step <= steps; step++) {
    const between = (from: number, to: number) => from + ((to - from) * step) / steps
    const touchPoints = fingers.map(([from, to], id) => ({
      id,
      x: between(from[0], to[0]),
      y: between(from[1], to[1]),
    }))
    await device.send('Input.dispatchTouchEvent', { type: step === 0 ? 'touchStart' : 'touchMove', touchPoints })
  }
  await device.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await device.detach()
}
