import type { TextStore } from '@/platform/textStore'
import { createTurns } from '@/util/createTurns'

type Text = string | undefined

/**
 * Runs the calls on one key in order and keeps every started write in memory until the phone has confirmed it,
 * so a read never brings back a value that was already replaced. Writing nothing deletes the key.
 */
export function createOrderedStore(store: TextStore) {
  const unconfirmed = new Map<string, Promise<Text>>()
  const inTurn = createTurns()

  const newest = (key: string) => unconfirmed.get(key) ?? inTurn(key, async () => (await store.get(key)) ?? undefined)

  function hold(key: string, value: Promise<Text>, written: Promise<Text>) {
    const release = () => {
      if (unconfirmed.get(key) === value) unconfirmed.delete(key)
    }
    unconfirmed.set(key, value)
    value.catch(release)
    return inTurn(key, async () => {
      const text = await written
      await (text === undefined ? store.remove(key) : store.set(key, text))
      release()
    })
  }

  return {
    async read(key: string) {
      const text = await newest(key)
      return unconfirmed.get(key) ?? text
    },
    write(key: string, text: Text) {
      const value = Promise.resolve(text)
      return hold(key, value, value)
    },
    change(key: string, change: (text: Text) => Text) {
      const before = newest(key)
      const after = before.then(change)
      const afterOrUnchanged = after.catch(() => before)
      return hold(key, afterOrUnchanged, after)
    },
    unconfirmedKeys: () => [...unconfirmed.keys()],
  }
}
