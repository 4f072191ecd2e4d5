/*
 * Declares the calls around sending a parcel: fetching and printing labels, their paper size, the
 * parcel's weight, tracking numbers and the shipping classes available. Most take the request
 * message itself as their argument and pass it on unchanged. Where the answer is api.Empty, the
 * caller learns only that the call succeeded.
 */
import { api } from '@/schema/api'
import { endpoint, get, post, query } from '../endpoint'

export const fetchShippingLabel = endpoint({
  type: 'api/shipping/fetchShippingLabel',
  request: (message: api.GetShippingLabelRequest) => query('/v1/shipping/label', message),
  response: () => api.GetShippingLabelResponse,
})

/**
 * Only data is sent as the message; the address beside it feeds the check in printLabel.
 */
type NewLabel = {
  data: api.PostShippingLabelPrintRequest
  /** The sender's, which is printed on it. */
  address?: api.DeliverAddress
}

/**
 * Not marked repeatable, so a lost answer is reported as an error and does not lead to a second
 * print request.
 */
export const printLabel = endpoint({
  type: 'api/shipping/printLabel',
  request: ({ data }: NewLabel) => post('/v1/shipping/label/print', data),
  // A checksum of this address goes out in If-Match, and the backend refuses when the address has
  // changed since the user saw it. Without an address the header is not set, so nothing is
  // compared.
  shown: ({ address }) => address,
  response: () => api.Empty,
})

export const printReturnLabel = endpoint({
  type: 'api/shipping/printReturnLabel',
  request: (message: api.PostShippingLabelPrintRequest) => post('/v1/shipping/label/print_return', message),
  response: () => api.Empty,
})

export const setShippingLabelPaperSize = endpoint({
  type: 'api/shipping/setShippingLabelPaperSize',
  request: (message: api.PostShippingLabelPreferenceRequest) => post('/v1/shipping/label/preference', message),
  response: () => api.Empty,
})

export const postShippingWeightInfo = endpoint({
  type: 'api/shipping/postShippingWeightInfo',
  request: ({ data }: { data: api.PostShippingWeightInfoRequest }) => post('/v1/shipping/weight_info', data),
  response: () => api.PostShippingWeightInfoResponse,
})

export const postShippingTracking = endpoint({
  type: 'api/shipping/postShippingTracking',
  request: (message: api.PostShippingTrackingRequest) => post('/v1/shipping/tracking', message),
  response: () => api.Empty,
})

export const checkShippingTracking = endpoint({
  type: 'api/shipping/checkShippingTracking',
  // carrierName goes out under the key carrier. The answer holds no details, so success or failure
  // is all that the caller gets.
  request: ({ carrierName, trackingNumber }: { carrierName: string; trackingNumber: string }) =>
    get('/v1/shipping/check_tracking_number', { carrier: carrierName, trackingNumber }),
  response: () => api.Empty,
})

export const postShippingListingState = endpoint({
  type: 'api/shipping/postShippingListingState',
  // Sent with query, like the reads here, and not with post as the name suggests.
  request: (message: api.PostShippingListingStateRequest) => query('/v1/shipping/listing/state', message),
  response: () => api.PostShippingListingStateResponse,
})

export const getAvailableShippingClasses = endpoint({
  type: 'api/shipping/getAvailableShippingClasses',
  request: (message: api.GetAvailableShippingClassesRequest) =>
    query('/v1/shipping/available_shipping_classes', message),
  response: () => api.GetAvailableShippingClassesResponse,
})
