/*
 * Fetches the assigned variants and keeps the overrides in storage, under one key. The thunks
 * themselves touch storage only: experimentSlice copies each outcome into the state once the thunk
 * is fulfilled, so a failed write leaves the state as it was.
 */
import { changeInStorage, deleteStorageItem, getObjectFromStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { isDevEnvironment } from '@/platform/buildSettings'
import { allFeatureFlags } from '@/platform/featureFlags'
import type { ExperimentName, ExperimentOverrides } from './flags'

const KEY = StorageKeys.EXPERIMENT_OVERRIDES

export const fetchAllFeatureFlags = createAsyncThunk('experiments/fetchAllFeatureFlags', allFeatureFlags)

export const updateExperimentOverride = createAsyncThunk(
  'debug/updateExperimentOverride',
  async ({ name, override }: { name: ExperimentName; override: number | string }) => {
    // Merges into what is stored, so the overrides of other experiments survive.
    await changeInStorage<ExperimentOverrides>(KEY, (stored) => ({ ...stored, [name]: override }))
  },
)

export const removeExperimentOverride = createAsyncThunk(
  'debug/removeExperimentOverride',
  async (name: ExperimentName) => {
    // The name gets the value undefined, which a restore treats like no override.
    await changeInStorage<ExperimentOverrides>(KEY, (stored) => ({ ...stored, [name]: undefined }))
  },
)

export const clearAllExperimentOverrides = createAsyncThunk('debug/clearAllExperimentOverrides', () =>
  deleteStorageItem(KEY),
)

/**
 * Outside a dev environment the payload is undefined, and the slice then applies nothing, whatever
 * storage holds.
 */
export const restoreAllExperimentOverrides = createAsyncThunk('debug/restoreAllExperimentOverrides', async () =>
  isDevEnvironment ? getObjectFromStorage<ExperimentOverrides>(KEY) : undefined,
)
