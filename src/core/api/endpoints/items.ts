import { api } from '@/schema/api'
import { endpoint, get, post } from '../endpoint'

export const getItems = endpoint({
  type: 'api/items/getItems',
  request: ({ ids }: { ids: string[] }) => get('/v1/items', { ids: ids.join(',') }),
  response: () => api.ItemsResponse,
})

export const activateItems = endpoint({
  type: 'api/items/activateItems',
  request: (message: api.PostActivateItemsRequest) => post('/v1/items/activate', message),
  response: () => api.ItemsResponse,
})

export const deactivateItems = endpoint({
  type: 'api/items/deactivateItems',
  request: (message: api.PostDeactivateItemsRequest) => post('/v1/items/deactivate', message),
  response: () => api.ItemsResponse,
})
