import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { changeInStorage, getArrayFromStorage, getNumberFromStorage } from './storage'
import { StorageKeys } from './storageKeys'

export const restoreGoals = createAsyncThunk('listing/restoreGoals', async () => {
  const [goalsCompletedCount = 0, goalCompletedIds = []] = await Promise.all([
    getNumberFromStorage(StorageKeys.GOALS_COMPLETED_COUNT),
    getArrayFromStorage<number>(StorageKeys.GOALS_COMPLETED_ID),
  ])
  return { goalsCompletedCount, goalCompletedIds }
})

/** Adds to the goals that were celebrated on this phone, for all who sign in on it. */
export const setGoalCompletedId = createAsyncThunk('listing/setGoalsCompletedId', async (id: number) => {
  await changeInStorage<number[]>(StorageKeys.GOALS_COMPLETED_ID, (ids) => [...(Array.isArray(ids) ? ids : []), id])
})

export const incrementGoalsCompletedCount = createAsyncThunk('listing/incrementGoalsCompletedCount', async () => ({
  goalsCompletedCount: await changeInStorage<number>(StorageKeys.GOALS_COMPLETED_COUNT, (count = 0) => count + 1),
}))
