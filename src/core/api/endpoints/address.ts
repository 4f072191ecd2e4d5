/*
 * Lists, saves, deletes and checks delivery addresses, and looks an address up by zip code. Each
 * definition gives only its request and the class of its answer; `endpoint` makes the thunk that
 * sends the one and decodes the other.
 */
import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { del, endpoint, get, post, put, query } from '../endpoint'

export const getDeliverAddresses = endpoint({
  type: 'api/address/getDeliverAddresses',
  request: () => get('/v1/address/deliver'),
  response: () => api.DeliverAddressListResponse,
})

export const updateDeliverAddress = endpoint({
  type: 'api/address/updateDeliverAddress',
  // Only `data` becomes the body; `saved` is for `shown`, and `defaultId` stays in `meta.arg`.
  request: ({ data }: { data: api.DeliverAddressAddRequest; saved?: api.DeliverAddress; defaultId?: number }) =>
    post('/v1/address/deliver', data),
  // `isDefault` is passed as false whatever was saved. Without `saved` nothing counts as shown.
  shown: ({ saved }) => saved && { ...saved, isDefault: false },
  response: () => api.DeliverAddressListResponse,
})

export const deleteDeliverAddress = endpoint({
  type: 'api/address/deleteDeliverAddress',
  request: ({ id }: { id: number }) => del(apiPath`/v1/address/deliver/${id}`),
  response: () => api.Empty,
})

export const setDefaultDeliverAddress = endpoint({
  type: 'api/address/setDefaultDeliverAddress',
  request: ({ id }: { id: number }) => put(apiPath`/v1/address/deliver/${id}/default`),
  response: () => api.Empty,
})

export const verifyAddress = endpoint({
  type: 'api/address/verifyAddress',
  // Checking an address saves nothing, so this POST may be repeated.
  request: ({ data }: { data: api.DeliverAddressVerifyRequest }) => query('/v1/address/deliver/verify', data),
  response: () => api.DeliverAddressVerifyResponse,
})

export const lookupAddress = endpoint({
  type: 'api/address/lookupAddress',
  // A missing `zipCode2` is left out of the address: '94103' alone gives `?zip_code1=94103`.
  request: ({ zipCode1, zipCode2 }: { zipCode1: string; zipCode2?: string }) =>
    get('/v1/address/lookup', { zip_code1: zipCode1, zip_code2: zipCode2 }),
  response: () => api.LookupAddressResponse,
})
