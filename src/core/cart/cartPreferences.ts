/*
 * Stores and restores the time of the last cart interaction, whose value the cart slice keeps in
 * its state.
 */
import { writeInBackground } from '@/core/preferences/preference'
import { getStringFromStorage, setStringToStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'

export const restoreLastCartInteraction = createAsyncThunk('cart/restoreLastCartInteraction', () =>
  getStringFromStorage(StorageKeys.LAST_CART_INTERACTION),
)

export const updateLastCartInteraction = createAsyncThunk('cart/updateLastCartInteraction', () => {
  const now = new Date()
  // The write isn't awaited, so the state gets the date at once. The text from toString has no
  // milliseconds: 12:00:00.789 is stored as 12:00:00.
  writeInBackground(setStringToStorage(StorageKeys.LAST_CART_INTERACTION, now.toString()))
  return now
})
