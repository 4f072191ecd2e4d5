import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get, put } from '../endpoint'
import { ONE_MINUTE_TIMEOUT } from '../request'

interface TabQuery<Tab> {
  tab: Tab
  sort?: api.MyTransactionsSortOption.Kind
  nextPageToken?: string
}

export const updateUserProfile = endpoint({
  type: 'api/profile/updateUserProfile',
  request: (message: api.UpdateUserProfileRequest) => put('/v1/profile', message),
  response: () => api.UpdateUserProfileResponse,
  timeout: ONE_MINUTE_TIMEOUT,
})

export const fetchMyProfile = endpoint({
  type: 'api/profile/fetchMyProfile',
  request: () => get('/v1/profile'),
  response: () => api.GetProfileResponse,
})

export const fetchProfileSellingTab = endpoint({
  type: 'api/profile/fetchProfileSellingTab',
  request: ({ keyword, nextPageToken, sort, tab }: TabQuery<api.ProfileSellingTab.Kind> & { keyword?: string }) =>
    get('/v1/profile/selling', { keyword, pageToken: nextPageToken, sort, tab }),
  response: () => api.GetMyTransactionsResponse,
})

export const fetchProfileBuyingTab = endpoint({
  type: 'api/profile/fetchProfileBuyingTab',
  request: ({ nextPageToken, sort, tab }: TabQuery<api.ProfileBuyingTab.Kind>) =>
    get('/v1/profile/buying', { pageToken: nextPageToken, sort, tab }),
  response: () => api.GetMyTransactionsResponse,
})

export const fetchSellingTransactionStatus = endpoint({
  type: 'api/profile/fetchSellingTransactionStatus',
  request: ({ itemID }: { itemID: string }) => get(apiPath`/v1/profile/selling/${itemID}`),
  response: () => api.GetMyTransactionStatusResponse,
})

export const fetchBuyingTransactionStatus = endpoint({
  type: 'api/profile/fetchBuyingTransactionStatus',
  request: ({ itemID }: { itemID: string }) => get(apiPath`/v1/profile/buying/${itemID}`),
  response: () => api.GetMyTransactionStatusResponse,
})
