/*
 * Reads the home screen: its tabs, their content, recommended items, categories and meetups.
 * Nothing here writes, so every call may be repeated.
 */
import { api } from '@/schema/api'
import { endpoint, get, query } from '../endpoint'

export const getHome = endpoint({
  type: 'api/home/getHome',
  // Without `price_drops_since_seconds` only the tab is sent.
  request: ({ tab, price_drops_since_seconds }: { tab: api.HomeTab; price_drops_since_seconds?: number }) =>
    get('/v1/home', { tab, price_drops_since_seconds }),
  response: () => api.HomeResponse,
})

export const getHomeRecommendedItems = endpoint({
  type: 'api/home/getRecommendedItems',
  // The default lets callers leave the argument out for the first page; `start` is then missing
  // from the address. The answer has the same class as that of `getHome`.
  request: ({ start }: { start?: string } = {}) => get('/v1/home/recommended_items', { start }),
  response: () => api.HomeResponse,
})

export const getTabs = endpoint({
  type: 'api/home/getTabs',
  request: () => get('/v1/home/tabs'),
  response: () => api.GetHomeTabsResponse,
})

export const getHomeBrowse = endpoint({
  type: 'api/home/getHomeBrowse',
  // The argument is a bare number, and 0 is sent like any other: `categoryId=0`.
  request: (categoryId: number) => get('/v1/home/browse', { categoryId }),
  response: () => api.HomeBrowseResponse,
})

export const getMeetupHome = endpoint({
  type: 'api/home/getMeetupHome',
  request: ({ request }: { request: api.HomeMeetupRequest }) => query('/v1/home/meetup', request),
  response: () => api.HomeMeetupResponse,
})
