import type { App } from './app.ts'

/** Doubles the text size in the browser's settings. Call it before the app is opened. */
export async function doubleTextSize({ page }: App) {
  const session = await page.context().newCDPSession(page)
  await session.send('Page.setFontSizes', { fontSizes: { standard: 32 } })
}
