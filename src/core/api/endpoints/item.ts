import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { del, endpoint, get, post, put } from '../endpoint'

export const getItem = endpoint({
  type: 'api/item/getItem',
  request: ({ id }: { id: string }) => get(apiPath`/v1/item/${id}`),
  response: () => api.ItemsResponse,
})

export const getItemDetails = endpoint({
  type: 'api/item/getItemDetails',
  request: ({ id, nextPageToken }: { id: string; nextPageToken?: string }) =>
    get(apiPath`/v1/item/${id}/details`, { pageToken: nextPageToken }),
  response: () => api.ItemDetailResponse,
})

export const getLikeDetails = endpoint({
  type: 'api/item/getLikeDetails',
  request: ({ itemId }: { itemId: string }) => get(apiPath`/v1/item/${itemId}/likes`),
  response: () => api.ItemLikeDetailsResponse,
})

const likesOfItem = ({ id }: { id: string }) => `like ${id}`

export const addLikeItem = endpoint({
  type: 'api/item/addLikeItem',
  request: ({ id }: { id: string }) => post(apiPath`/v1/item/${id}/like`),
  response: () => api.LikeItemResponse,
  queue: likesOfItem,
  isRepeatable: true,
})

export const deleteLikeItem = endpoint({
  type: 'api/item/deleteLikeItem',
  request: ({ id }: { id: string }) => del(apiPath`/v1/item/${id}/like`),
  response: () => api.LikeItemResponse,
  queue: likesOfItem,
  isRepeatable: true,
})

export const getItemPriceDrop = endpoint({
  type: 'api/item/getItemPriceDrop',
  request: ({ itemId }: { itemId: string }) => get(apiPath`/v1/item/${itemId}/price_drop`),
  response: () => api.GetItemPriceDropResponse,
})

export const dropItemPrice = endpoint({
  type: 'api/item/dropItemPrice',
  request: ({ itemId }: { itemId: string; droppedPrice: number }) => post(apiPath`/v1/item/${itemId}/price_drop`),
  shown: ({ droppedPrice }) => ({ droppedPrice }),
  response: () => api.Empty,
})

export const updateItemStatus = endpoint({
  type: 'api/item/updateItemStatus',
  request: ({ id, request }: { id: string; request: api.UpdateItemStatusRequest }) =>
    put(apiPath`/v1/item/${id}/status`, request),
  response: () => api.UpdateItemStatusResponse,
})

/** Of a listing, by the argument of `updateItemStatus`. */
export const isDeletion = ({ request }: { request: api.UpdateItemStatusRequest }) =>
  request.status === api.Item.Status.CANCEL

export const sellItem = endpoint({
  type: 'api/item/sellItem',
  request: ({ request }: { request: api.SellItemRequest }) => post('/v1/item', request),
  response: () => api.SellItemResponse,
  isRepeatable: true,
})

export const updateItem = endpoint({
  type: 'api/item/updateItem',
  request: ({ id, request }: { id: string; request: api.UpdateItemRequest }) => put(apiPath`/v1/item/${id}`, request),
  response: () => api.UpdateItemResponse,
})

export const getOfferConfig = endpoint({
  type: 'api/item/getOfferConfig',
  request: ({ id }: { id: string }) => get(apiPath`/v1/item/${id}/offer_config`),
  response: () => api.GetOfferConfigResponse,
})

export const createPendingItemBrand = endpoint({
  type: 'api/item/createPendingItemBrand',
  request: ({ id, request }: { id: string; request: api.CreatePendingItemBrandRequest }) =>
    post(apiPath`/v1/item/${id}/pending_brand`, request),
  response: () => api.Empty,
})

export const getPendingItemBrand = endpoint({
  type: 'api/item/getPendingItemBrand',
  request: ({ id }: { id: string }) => get(apiPath`/v1/item/${id}/pending_brand`),
  response: () => api.GetPendingItemBrandResponse,
})

export const getItemCoupon = endpoint({
  type: 'api/item/getItemCoupon',
  request: ({ id, isLocalCheckout, offerPrice }: { id: string; isLocalCheckout?: boolean; offerPrice?: number }) =>
    get(apiPath`/v1/item/${id}/coupons`, { isLocalCheckout, offerPrice }),
  response: () => api.CouponResponse,
})

export const postAuthenticationParameters = endpoint({
  type: 'api/item/postAuthenticationParameters',
  request: ({ itemId, request }: { itemId: string; request: api.AuthenticItemInfoSubmissionRequest }) =>
    post(apiPath`/v1/item/${itemId}/authentication`, request),
  response: () => api.AuthenticItemInfoSubmissionResponse,
})
