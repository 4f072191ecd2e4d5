/*
 * Remembers on the device which conversations have had their notice closed, as one stored list of
 * conversation ids that one thunk searches and the other extends.
 */
import { changeInStorage, getArrayFromStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'

type Id = { conversationId: string }

export const getDirectMessagesBannerAlreadyShown = createAsyncThunk(
  'conversation/getDirectMessagesBannerAlreadyShown',
  async ({ conversationId }: Id) =>
    (await getArrayFromStorage<string>(StorageKeys.DIRECT_MESSAGES_BANNER_SHOWN))?.includes(conversationId) ?? false,
)

export const updateDirectMessagesBannerAlreadyShown = createAsyncThunk(
  'conversation/updateDirectMessagesBannerAlreadyShown',
  async ({ conversationId }: Id) => {
    // The default covers a list not stored yet, and the Set keeps ids unique: ['7', '9'] plus '9'
    // stays ['7', '9'].
    await changeInStorage<string[]>(StorageKeys.DIRECT_MESSAGES_BANNER_SHOWN, (ids = []) => [
      ...new Set([...ids, conversationId]),
    ])
  },
)
