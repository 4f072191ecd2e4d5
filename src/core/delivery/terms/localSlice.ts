/*
 * Keeps, per delivery partner, whether the terms were agreed to, both in storage and in the store.
 * The two thunks share one matcher, so a read and a write update the state alike, and a failed one
 * leaves it as it was.
 */
import { createSlice, isAnyOf } from '@reduxjs/toolkit'
import { getBooleanFromStorage, setBooleanToStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { api } from '@/schema/api'

type OfPartner = { localDeliveryPartner: api.LocalDeliveryPartner }

/**
 * Storage goes by the partner's name while the state goes by its id, so the thunks take the whole
 * partner.
 */
const keyOf = ({ localDeliveryPartner }: OfPartner) => StorageKeys.LOCAL_PARTNER_TOS(localDeliveryPartner.name)

export const getLocalPartnerToS = createAsyncThunk(
  'checkout/getLocalPartnerToS',
  async (arg: OfPartner) => (await getBooleanFromStorage(keyOf(arg))) ?? false,
)

export const setLocalPartnerToS = createAsyncThunk(
  'checkout/setLocalPartnerToS',
  async (arg: OfPartner & { agreement: boolean }) => {
    // The write is awaited first, so the state shows an agreement only after it has been stored.
    await setBooleanToStorage(keyOf(arg), arg.agreement)
    return arg.agreement
  },
)

/** By the partner's id. */
const initialState: { localPartnerTos: Record<number, { agreement: boolean }> } = { localPartnerTos: {} }

export const localSlice = createSlice({
  name: 'local',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder.addMatcher(isAnyOf(getLocalPartnerToS.fulfilled, setLocalPartnerToS.fulfilled), (state, action) => {
      state.localPartnerTos[action.meta.arg.localDeliveryPartner.id] = { agreement: action.payload }
    })
  },
})
