import { api } from '@/schema/api'
import { endpoint, query } from '../endpoint'

export const getReskoSuggest = endpoint({
  type: 'api/mldiscovery/getReskoSuggest',
  request: ({ data }: { data: api.ReskoSuggestRequest }) => query('/v1/mldiscovery/listing/resko', data),
  response: () => api.ReskoSuggestResponse,
})

export const listSimilarSkus = endpoint({
  type: 'api/tavrine/listSimilarSkus',
  request: ({ data }: { data: api.ListSimilarSkusRequest }) => query('/v1/tavrine/list_similar_skus', data),
  response: () => api.ListSimilarSkusResponse,
})

export const getListingDetail = endpoint({
  type: 'api/tavrine/getListingDetail',
  request: ({ data }: { data: api.GetListingDetailRequest }) => query('/v1/tavrine/get_listing_detail', data),
  response: () => api.GetListingDetailResponse,
})

export const getUpdatedItemName = endpoint({
  type: 'api/tavrine/getUpdatedItemName',
  request: ({ data }: { data: api.GetUpdatedItemNameRequest }) => query('/v1/tavrine/get_updated_item_name', data),
  response: () => api.GetUpdatedItemNameResponse,
})
