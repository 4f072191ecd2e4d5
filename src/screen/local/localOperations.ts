import { getDeliverAddresses } from '@/core/api/endpoints/address'
import { getAvailableLocalPickupTimes, getItemOrderInfo } from '@/core/api/endpoints/local'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'

/** The reason with which a seller cancels when no pickup time suits. */
export const NOT_AVAILABLE_REASON_ID = '16'

/** The order was canceled or booked meanwhile: nothing is left to do but to look at it. */
export const hasOrderMovedOn = (failure: { code?: api.Error.Code } | undefined) =>
  failure?.code === api.Error.Code.CANCELED_ORDER || failure?.code === api.Error.Code.ITEM_STATE_CHANGED

/** The chosen time has passed since it was offered. */
export const isTimeGone = (failure: { code?: api.Error.Code } | undefined) => failure?.code === api.Error.Code.NOT_FOUND

export const fetchBuyerLocalDeliveryDetails = createAsyncThunk(
  'localDeliveryDetails/fetchBuyerLocalDeliveryDetails',
  (query: { itemId: string; checkoutId: string; isOffer: boolean; offerPrice?: number }, { dispatch }) =>
    Promise.all([dispatch(getItemOrderInfo(query)).unwrap(), dispatch(getDeliverAddresses()).unwrap()]),
  // The checkout takes the latest terms only, so it needs this answer also when the flow has closed.
  { shieldsInner: true },
)

export const fetchSellerLocalDeliveryDetails = createAsyncThunk(
  'localDeliveryDetails/fetchSellerLocalDeliveryDetails',
  (query: { orderId: string }, { dispatch }) =>
    Promise.all([dispatch(getAvailableLocalPickupTimes(query)).unwrap(), dispatch(getDeliverAddresses()).unwrap()]),
)
