import type { App } from './app.ts'

type Point = [x: number, y: number]
const STEPS = 12

/** Moves real fingers, each from one point to another. Unlike a mouse, they scroll unless the app holds on to them. */
export async function drag({ page }: App, ...fingers: [from: Point, to: Point][]) {
  const device = await page.context().newCDPSession(page)
  for (let step = 0; step <= STEPS; step++) {
    const between = (from: number, to: number) => from + ((to - from) * step) / STEPS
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
