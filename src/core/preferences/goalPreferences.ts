import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { changeInStorage, getNumberFromStorage, setNumberToStorage } from './storage'
import { StorageKeys } from './storageKeys'

export const restoreGoals = createAsyncThunk('listing/restoreGoals', async () => {
  const [goalsCompletedCount = 0, goalCompletedId = 0] = await Promise.all([
    getNumberFromStorage(StorageKeys.GOALS_COMPLETED_COUNT),
    getNumberFromStorage(StorageKeys.GOALS_COMPLETED_ID),
  ])
  return { goalsCompletedCount, goalCompletedId }
})

export const setGoalCompletedId = createAsyncThunk('listing/setGoalsCompletedId', async (goalCompletedId: number) => {
  await setNumberToStorage(StorageKeys.GOALS_COMPLETED_ID, goalCompletedId)
  return { goalCompletedId }
})

export const incrementGoalsCompletedCount = createAsyncThunk('listing/incrementGoalsCompletedCount', async () => ({
  goalsCompletedCount: await changeInStorage<number>(StorageKeys.GOALS_COMPLETED_COUNT, (count = 0) => count + 1),
}))
