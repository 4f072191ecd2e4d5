/*
 * Keeps each user's recently sent stickers, all under one storage key as a map from user id to
 * list. Reading picks the current user's list, and adding rewrites only that list inside the map.
 */
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'
import { uniqBy } from '@/util/lists'
import { changeInStorage, getObjectFromStorage } from './storage'
import { StorageKeys } from './storageKeys'

const MAX_RECENT_STICKERS = 20

type StickersByUser = Record<string, unknown[]>

const stickersOf = (stored: StickersByUser | undefined, userId: string | undefined) =>
  userId === undefined ? [] : (stored?.[userId] ?? []).map(api.Sticker.fromObject)

export const restoreRecentStickers = createAsyncThunk(
  'recentStickers/restoreRecentStickers',
  async (_, { getState }) => {
    const stored = await getObjectFromStorage<StickersByUser>(StorageKeys.RECENT_STICKERS)
    return stickersOf(stored, getState().auth.currentUserID)
  },
)

export const addRecentSticker = createAsyncThunk(
  'recentStickers/addRecentSticker',
  async (sticker: api.Sticker, { getState }) => {
    const userId = getState().auth.currentUserID
    // Signed out there is nobody to file the sticker under, so nothing is written.
    if (userId === undefined) return []
    // The new sticker goes in front before duplicates are dropped, so a repeated one moves to the
    // front, and the cut to twenty comes last so that duplicates take no places.
    const stored = await changeInStorage<StickersByUser>(StorageKeys.RECENT_STICKERS, (before) => ({
      ...before,
      [userId]: uniqBy(({ id }) => id, [sticker, ...stickersOf(before, userId)]).slice(0, MAX_RECENT_STICKERS),
    }))
    return stickersOf(stored, userId)
  },
)
