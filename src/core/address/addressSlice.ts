import { createSlice } from '@reduxjs/toolkit'
import { getDeliverAddresses } from '@/core/api/endpoints/address'
import { emptyLoadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'

/** How the list's last load went. The addresses themselves are entities. */
export const addressSlice = createSlice({
  name: 'address',
  initialState: { list: emptyLoadable<true>() },
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getDeliverAddresses.pending, ({ list }, action) => loadRequested(list, action))
      .addCase(getDeliverAddresses.fulfilled, ({ list }, action) => void loadArrived(list, action, true))
      .addCase(getDeliverAddresses.rejected, ({ list }, action) => loadFailed(list, action))
  },
})
