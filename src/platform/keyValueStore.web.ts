import type { ListableTextStore } from './textStore'

export const keyValueStore: ListableTextStore = {
  get: async (key) => localStorage.getItem(key),
  set: async (key, value) => localStorage.setItem(key, value),
  remove: async (key) => localStorage.removeItem(key),
  keys: async () => Array.from({ length: localStorage.length }, (_, index) => localStorage.key(index) ?? ''),
}
