import { api } from '@/schema/api'
import { endpoint, query } from '../endpoint'

export const getCustomItemFieldsByValueId = endpoint({
  type: 'api/metadata/getCustomItemFieldsByValueId',
  request: ({ request }: { request: api.PostCustomItemFieldsByValueIDRequest }) =>
    query('/v1/metadata/get_by_value_id', request),
  response: () => api.PostCustomItemFieldsByValueIDResponse,
})

export const searchMetadata = endpoint({
  type: 'api/metadata/searchMetadata',
  request: ({ request }: { request: api.SearchCustomItemFieldsRequest }) => query('/v1/metadata/search', request),
  response: () => api.SearchCustomItemFieldsResponse,
})
