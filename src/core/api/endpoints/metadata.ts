import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const getCustomItemFieldsByValueId = endpoint({
  type: 'api/metadata/getCustomItemFieldsByValueId',
  request: ({ request }: { request: api.PostCustomItemFieldsByValueIDRequest }) =>
    post('/v1/metadata/get_by_value_id', request),
  response: () => api.PostCustomItemFieldsByValueIDResponse,
})

export const searchMetadata = endpoint({
  type: 'api/metadata/searchMetadata',
  request: ({ request }: { request: api.SearchCustomItemFieldsRequest }) => post('/v1/metadata/search', request),
  response: () => api.SearchCustomItemFieldsResponse,
})
