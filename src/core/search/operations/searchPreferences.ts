import { createFlagMark, createFlagRestore } from '@/core/preferences/preference'
import { changeInStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'

export const restoreSavedSearchPromptHasBeenViewed = createFlagRestore(
  'search/restoreSavedSearchPromptHasBeenViewed',
  StorageKeys.SAVED_SEARCH_PROMPT_HAS_BEEN_VIEWED,
)
export const setSavedSearchPromptAsViewed = createFlagMark(
  'search/setSavedSearchPromptAsViewed',
  StorageKeys.SAVED_SEARCH_PROMPT_HAS_BEEN_VIEWED,
)

/** Remembers a size, so that the next category of its size group starts with it. */
export const updateSizePresets = createAsyncThunk(
  'search/updateSizePresets',
  async ({ sizeId, sizeGroupId, isChosen }: { sizeId: number; sizeGroupId: number; isChosen: boolean }) => {
    await changeInStorage<number[]>(StorageKeys.SEARCH_FILTER_PRESET_SIZE_IDS(sizeGroupId), (sizeIds = []) => {
      const others = sizeIds.filter((id) => id !== sizeId)
      return isChosen ? [...others, sizeId] : others
    })
  },
)
