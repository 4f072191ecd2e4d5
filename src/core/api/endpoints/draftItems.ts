/*
 * Lists, reads, adds, changes and deletes draft items. The three writes answer with an empty
 * message, so the new state of a draft has to come from the argument or from another read.
 */
import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get, post, put } from '../endpoint'

export const getDraftItems = endpoint({
  type: 'api/draft_items/getDraftItems',
  // Without `pageToken` the address has no such parameter.
  request: ({ pageToken }: { pageToken?: string }) => get('/v1/draft_items', { pageToken }),
  response: () => api.GetDraftItemsResponse,
})

export const getDraftItem = endpoint({
  type: 'api/draft_items/getDraftItem',
  request: ({ draftItemId }: { draftItemId: string }) => get(apiPath`/v1/draft_items/${draftItemId}`),
  response: () => api.GetDraftItemResponse,
})

export const addDraftItem = endpoint({
  type: 'api/draft_items/addDraftItem',
  request: ({ data }: { data: api.AddDraftItemRequest }) => post('/v1/draft_items', data),
  response: () => api.Empty,
})

export const updateDraftItem = endpoint({
  type: '/api/draft_items/updateDraftItem',
  // The path has no id, so `data` has to tell which draft is meant.
  request: ({ data }: { data: api.EditDraftItemRequest }) => put('/v1/draft_items', data),
  response: () => api.Empty,
})

export const deleteDraftItems = endpoint({
  type: 'api/draft_items/deleteDraftItems',
  // A POST to a route of its own, with the drafts named in the body.
  request: ({ data }: { data: api.DeleteDraftItemsRequest }) => post('/v1/draft_items/delete', data),
  response: () => api.Empty,
})
