/*
 * Checks that the ordered store keeps calls on one key in sequence although the storage beneath it
 * answers later calls sooner. Each test starts with the text 'old' under 'key' and looks at either
 * the store's answers or the map that plays the phone.
 */
import { expect, test } from 'vitest'
import { createOrderedStore } from './orderedStore'

/** A phone that answers its calls the slower the earlier they came, and fails those that are named. */
function startStore(...failingCalls: string[]) {
  const texts = new Map([['key', 'old']])
  let delay = 20
  async function slowly<T>(name: string, call: () => T) {
    // The first call waits 15 ms, then 10, 5 and 0, so calls sent side by side would finish in
    // reverse.
    delay -= 5
    await new Promise((resolve) => setTimeout(resolve, Math.max(delay, 0)))
    if (failingCalls[0] === name) throw new Error(failingCalls.shift())
    return call()
  }
  const store = createOrderedStore({
    get: (key) => slowly('get', () => texts.get(key) ?? null),
    set: (key, text) => slowly('set', () => void texts.set(key, text)),
    remove: (key) => slowly('remove', () => void texts.delete(key)),
  })
  return { store, texts }
}

test.each(['new', undefined])('a read answers with the value %s that was started while it ran', async (text) => {
  const { store } = startStore()
  const read = store.read('key')
  store.write('key', text)
  expect(await read).toBe(text)
})

test('writes and changes reach the phone in order, and none is lost', async () => {
  const { store, texts } = startStore()
  const append = (letter: string) => store.change('key', (text) => text + letter)
  // 'oldx' is replaced by 'a', then the pending 'a' grows to 'ab' and 'abc'.
  await Promise.all([append('x'), store.write('key', 'a'), append('b'), append('c')])
  expect(texts.get('key')).toBe('abc')
})

test('a failed delete does not bring the value back in this run', async () => {
  const { store } = startStore('remove')
  await expect(store.write('key', undefined)).rejects.toThrow('remove')
  // The deletion stays in memory as unconfirmed, which hides the 'old' still in the map.
  expect(await store.read('key')).toBeUndefined()
})

test('a change whose read fails writes nothing and does not block the key', async () => {
  const { store } = startStore('get')
  await expect(store.change('key', () => 'new')).rejects.toThrow('get')
  expect(await store.read('key')).toBe('old')
})
