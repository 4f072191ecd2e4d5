/*
 * Checks across two launches that a card's viewed mark outlives the module's memory.
 */
import { expect, test, vi } from 'vitest'

/** A new run of the app on the same phone. */
async function launch() {
  // Clears the module cache, so the import starts with no cards and no viewed ids; what was stored
  // is all that remains.
  vi.resetModules()
  const { braze } = await import('./braze')
  await new Promise<void>((resolve) => braze.addListener('contentCardsUpdated', resolve))
  return braze
}

test('cards arrive by themselves at the start, and a read one stays read after a restart', async () => {
  vi.stubGlobal('fetch', async () => Response.json([{ id: 'a' }, { id: 'b' }]))
  const braze = await launch()
  braze.logContentCardClicked('b')
  expect(await (await launch()).getContentCards()).toEqual([{ id: 'a' }, { id: 'b', viewed: true }])
})
