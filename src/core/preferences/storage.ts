/*
 * Gives the app typed access to its stored preferences. Values other than strings are kept as JSON
 * text, and a getter yields undefined when the text is absent, unparsable or of another kind.
 * Reads and writes go through one ordered store for each platform store, because the order of
 * calls is only kept within one such instance.
 */
import { keyValueStore } from '@/platform/keyValueStore'
import { secureStore } from '@/platform/secureStore'
import { Logger } from '@/util/logger'
import { isNonNullObject } from '@/util/values'
import { createOrderedStore } from './orderedStore'

export const plainStorage = createOrderedStore(keyValueStore)
export const secureStorage = createOrderedStore(secureStore)

function parse<T>(key: string, text: string | undefined): T | undefined {
  try {
    return text === undefined ? undefined : JSON.parse(text)
  } catch {
    Logger.warn('A stored value cannot be parsed and counts as none', { key })
    return undefined
  }
}

/**
 * The stored text '5' read as a number gives 5, while '"5"' parses to a string and gives
 * undefined.
 */
async function getJSON<T>(key: string, isOfKind: (value: unknown) => boolean) {
  const value = parse<T>(key, await plainStorage.read(key))
  return isOfKind(value) ? value : undefined
}

const setJSON = (key: string, value: unknown) => plainStorage.write(key, JSON.stringify(value))

export const getStringFromStorage = (key: string) => plainStorage.read(key)
export const getBooleanFromStorage = (key: string) => getJSON<boolean>(key, (value) => typeof value === 'boolean')
export const getNumberFromStorage = (key: string) => getJSON<number>(key, (value) => typeof value === 'number')
export const getObjectFromStorage = <T extends object>(key: string) => getJSON<T>(key, isNonNullObject)
export const getArrayFromStorage = <T>(key: string) => getJSON<T[]>(key, Array.isArray)

export const setStringToStorage = (key: string, value: string) => plainStorage.write(key, value)
export const setBooleanToStorage = (key: string, value: boolean) => setJSON(key, value)
/**
 * NaN and the infinities turn into null in JSON, so they read back as undefined.
 */
export const setNumberToStorage = (key: string, value: number) => setJSON(key, value)
export const setObjectToStorage = (key: string, value: object) => setJSON(key, value)
export const setArrayToStorage = (key: string, value: readonly unknown[]) => setJSON(key, value)

export const deleteStorageItem = (key: string) => plainStorage.write(key, undefined)

export async function deleteStorageItemsByPrefix(prefix: string) {
  // Started writes may not be among the phone's keys yet, so the unconfirmed ones are added. They
  // are collected before the wait, since a write that is confirmed during it leaves that list.
  const keys = new Set([...plainStorage.unconfirmedKeys(), ...(await keyValueStore.keys())])
  await Promise.all([...keys].filter((key) => key.startsWith(prefix)).map(deleteStorageItem))
}

/** Reads, changes and writes a value in its JSON form in one turn, so overlapping changes lose nothing. */
export function changeInStorage<T>(key: string, change: (stored: T | undefined) => T): Promise<T> {
  let changed: T
  const written = plainStorage.change(key, (text) => {
    changed = change(parse<T>(key, text))
    return JSON.stringify(changed)
  })
  // The write waits for the callback above, so `changed` is set by the time `written` fulfils.
  return written.then(() => changed)
}
