import { createSlice } from '@reduxjs/toolkit'
import { getOrderReceipt } from '@/core/api/endpoints/order'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import { api } from '@/schema/api'

/** Addresses and methods are the order's own copies: the user may have changed or deleted theirs since. */
export type Receipt = Pick<api.DataSet, 'deliverAddresses' | 'paymentMethods'> & {
  layout: api.ReceiptLayout
  contents: api.ReceiptContents
}

/** By item id. */
const initialState: Record<string, Loadable<Receipt>> = {}

export const orderReceiptSlice = createSlice({
  name: 'orderReceipt',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getOrderReceipt.pending, (state, action) => {
        const receipt = emptyLoadable<Receipt>()
        loadRequested(receipt, action)
        state[action.meta.arg.itemId] = receipt
      })
      .addCase(getOrderReceipt.fulfilled, (state, action) => {
        const { layout, contents } = action.payload
        const { deliverAddresses = {}, paymentMethods = {} } = contents?.dataSet ?? {}
        loadArrived(state[action.meta.arg.itemId], action, {
          layout: layout ?? new api.ReceiptLayout(),
          contents: new api.ReceiptContents({ ...contents, dataSet: undefined }),
          deliverAddresses,
          paymentMethods,
        })
      })
      .addCase(getOrderReceipt.rejected, (state, action) => loadFailed(state[action.meta.arg.itemId], action))
  },
})
