import { findDefaultAddress } from '@/core/address/addressSelectors'
import { refusalOf } from '@/core/api/apiError'
import { setDefaultDeliverAddress, updateDeliverAddress } from '@/core/api/endpoints/address'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { api } from '@/schema/api'

type Args = { data: api.DeliverAddressAddRequest; saved?: api.DeliverAddress; keepsDefault?: boolean }

/**
 * The backend makes every saved address the default one, to which orders go. With `keepsDefault` the store never shows
 * that, and the operation ends when the former one is the default again.
 */
export const saveAddress = createAsyncThunk(
  'address/saveAddress',
  async ({ keepsDefault, ...args }: Args, { dispatch, getState }) => {
    const defaultId = keepsDefault ? findDefaultAddress(getState().entity.deliverAddresses)?.id : undefined
    const outcome = await dispatch(updateDeliverAddress({ ...args, defaultId }))
    const isStillThere = defaultId && getState().entity.deliverAddresses[defaultId]
    if (!isStillThere || defaultId === args.data.id || refusalOf(outcome)) return outcome

    const restoring = dispatch(setDefaultDeliverAddress({ id: defaultId }))
    // A lost answer may have changed it too, but then nobody waits.
    if (updateDeliverAddress.fulfilled.match(outcome)) await restoring.unwrap()
    return outcome
  },
)
