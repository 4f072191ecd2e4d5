import { getMasterSet } from '@/core/api/endpoints/master'
import { getStringFromStorage, setStringToStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { deviceInfo } from '@/platform/device'
import { trace } from '@/platform/firebase'
import { api } from '@/schema/api'
import { isEqual } from '@/util/values'

/** The stored set names the version of the app that stored it. */
type StoredVersion = { appVersion?: string }

const currentVersion = () => `${deviceInfo.appVersion} (${deviceInfo.buildNumber})`

export const restoreMasterSet = createAsyncThunk('entity/restoreMasterSet', async () => {
  const text = await trace('master_set_restore_retrieval', () => getStringFromStorage(StorageKeys.MASTER_SET))
  if (text === undefined) return undefined
  return trace('master_set_restore_deserialization', () => {
    const stored: StoredVersion = JSON.parse(text)
    const masterSet = api.MasterSet.fromObject(stored)
    // Another version could not store the lists that only this one knows, so all are asked for.
    if (stored.appVersion !== currentVersion()) masterSet.generated = 0
    return masterSet
  })
})

/** The store takes the set as soon as this starts. */
export const updateMasterSet = createAsyncThunk('entity/updateMasterSet', (masterSet: api.MasterSet) =>
  trace('master_set_persist', () => {
    const version: StoredVersion = { appVersion: currentVersion() }
    return setStringToStorage(StorageKeys.MASTER_SET, JSON.stringify({ ...masterSet.toJSON(), ...version }))
  }),
)

/** A field that the answer carries replaces the held one whole. An empty list means "unchanged". */
function merge(held: api.MasterSet, received: api.MasterSet) {
  const carried = Object.entries(received).filter(([, value]) => !Array.isArray(value) || value.length > 0)
  return new api.MasterSet({ ...held, ...Object.fromEntries(carried) })
}

/** Gives whether the backend has answered. */
export const diffUpdateMasterSet = createAsyncThunk('entity/diffUpdateMasterSet', async (_, { dispatch, getState }) => {
  const held = getState().entity.masterSet
  const answer = await dispatch(getMasterSet({ since: held.generated }))
  if (!getMasterSet.fulfilled.match(answer)) return false
  const { masterSet: received } = answer.payload
  if (!received) return true
  const merged = await trace('master_set_update_initialize', () => merge(held, received))
  const isUnchanged = await trace('master_set_compare', () => isEqual(merged, held))
  if (!isUnchanged) await dispatch(updateMasterSet(merged))
  return true
})
