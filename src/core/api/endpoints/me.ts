import { api } from '@/schema/api'
import { endpoint, get, post, query } from '../endpoint'

interface FollowingItemsQuery {
  limit?: number
  startKey?: string
  searchCriteria?: api.SearchCriteria | null
  isInitialLoad?: boolean
  /** Not sent: the search instance that keeps the answer. */
  searchId?: string
}

export const getAccountDeletability = endpoint({
  type: 'api/me/getAccountDeletability',
  request: () => get('/v1/me/deletable'),
  response: () => api.AccountDeletabilityResponse,
})

export const deleteAccount = endpoint({
  type: 'api/me/deleteAccount',
  request: ({ request }: { request: api.DeleteAccountRequest }) => post('/v1/me/delete', request),
  response: () => api.Empty,
})

export const getOnboardingProfile = endpoint({
  type: 'api/me/getOnboardingProfile',
  request: () => get('/v1/me/onboarding_profile'),
  response: () => api.GetUserOnboardingProfileResponse,
})

export const getFollowingItems = endpoint({
  type: 'api/me/getFollowingItems',
  request: ({ limit, startKey, searchCriteria, isInitialLoad }: FollowingItemsQuery = {}) =>
    query(
      '/v1/me/following_items',
      new api.FollowingItemsRequest({
        limit,
        startKey,
        criteria: searchCriteria,
        useDefaultSearchCriteria: isInitialLoad,
      }),
    ),
  response: () => api.FollowingItemsResponse,
})
