import { keyValueStore } from './keyValueStore'
import type { TextStore } from './textStore'

// A browser has nothing safer than its local storage.
export const secureStore: TextStore = { ...keyValueStore }
