/*
 * Keeps texts in the phone's encrypted store under one shared set of options. A value that can't
 * be decrypted is reported as `UnreadableValueError`, so callers can tell it from other failures.
 */
import * as SecureStore from 'expo-secure-store'
import { type TextStore, UnreadableValueError } from './textStore'

// A push can start the app while the phone is locked.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK }

export const secureStore: TextStore = {
  async get(key) {
    try {
      // The `await` is needed for the `catch` below to see a rejected read.
      return await SecureStore.getItemAsync(key, options)
    } catch (error) {
      // The cause is recognized by the wording of the message, so a changed text in the library
      // would let the plain error through.
      if (error instanceof Error && /decrypt/i.test(error.message)) throw new UnreadableValueError(error.message)
      throw error
    }
  },
  set: (key, value) => SecureStore.setItemAsync(key, value, options),
  remove: (key) => SecureStore.deleteItemAsync(key, options),
}
