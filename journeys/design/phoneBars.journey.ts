/*
 * Gives the page the safe areas of a phone and checks that two lists, scrolled to their end, leave
 * their last row clear of the bottom bar.
 */
import { expect } from 'vitest'
import { journey } from '../support/journey.ts'
import { openRoute } from '../support/navigation.ts'

const BAR_HEIGHT = 34

journey('the last row of a list ends above the bar that the phone draws at the bottom', async (app) => {
  const { page } = app
  // The insets are set through the browser's DevTools protocol, before the app opens.
  const browser = await page.context().newCDPSession(page)
  const insets = { top: 59, topMax: 59, bottom: BAR_HEIGHT, bottomMax: BAR_HEIGHT }
  await browser.send('Emulation.setSafeAreaInsetsOverride', { insets })

  await app.openAs('ana@example.com')
  for (const [name, params, rows] of [
    ['Buying', undefined, page.getByRole('button', { name: /jigsaw puzzle/ })],
    ['PublicProfile', { userId: '1002' }, page.getByTestId('publicProfile').getByRole('button', { name: /\$\d/ })],
  ] as const) {
    await openRoute(app, name, params)
    await rows.first().waitFor()
    const endsAboveBar = () =>
      rows.evaluateAll((shown, barHeight) => {
        // Scrolls all ancestors, whichever of them is the scroller. The browser cuts 1e6 down to
        // the real end, and each poll repeats it as more rows are drawn.
        for (let view = shown[0]?.parentElement; view; view = view.parentElement) view.scrollTop = 1e6
        // Measured from the lowest row. With a bar of 34, free space from 34 to just under 54
        // passes. Without rows the result is Infinity, which fails too.
        const free = innerHeight - Math.max(...shown.map((row) => row.getBoundingClientRect().bottom))
        // More is free only until the last rows have been drawn.
        return free >= barHeight && free < barHeight + 20
      }, BAR_HEIGHT)
    await expect.poll(endsAboveBar, { message: name, timeout: 20_000 }).toBe(true)
  }
})
