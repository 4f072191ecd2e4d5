import { getMasterSet } from '@/core/api/endpoints/master'
import { fromJSONString, toJSONString } from '@/core/api/messageJSON'
import { getStringFromStorage, setStringToStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { trace } from '@/platform/firebase'
import { api } from '@/schema/api'
import { isEqual } from '@/util/values'

export const restoreMasterSet = createAsyncThunk('entity/restoreMasterSet', async () => {
  const text = await trace('master_set_restore_retrieval', () => getStringFromStorage(StorageKeys.MASTER_SET))
  if (text === undefined) return undefined
  return trace('master_set_restore_deserialization', () => fromJSONString(text, api.MasterSet))
})

/** The store takes the set as soon as this starts. */
export const updateMasterSet = createAsyncThunk('entity/updateMasterSet', (masterSet: api.MasterSet) =>
  trace('master_set_persist', () => setStringToStorage(StorageKeys.MASTER_SET, toJSONString(masterSet))),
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
