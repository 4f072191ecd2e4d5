import type { App } from './app.ts'

/** The user goes to another app, does something there, and comes back. */
export async function whileAway({ page }: App, errand: () => Promise<unknown>) {
  const become = (value: DocumentVisibilityState) =>
    page.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, value)

  await become('hidden')
  await errand()
  await become('visible')
}
