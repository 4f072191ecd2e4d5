/*
 * Declares the calls for searching items, for what goes with a search (related searches, hashtags,
 * new items) and for the searches that a user has saved and can pin. Each entry turns the caller's
 * argument into a request and names the message class of the answer. Some arguments carry fields
 * that the request leaves out, so these stay on the client. Saving, deleting, pinning and
 * unpinning are marked repeatable, so they may go out a second time when the answer is lost.
 */
import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { del, endpoint, get, post, query } from '../endpoint'

export const getSearchResult = endpoint({
  type: 'api/search/getSearchResult',
  // searchId is accepted but not sent: only the request message goes to the backend.
  request: ({ request }: { request: api.SearchRequest; searchId?: string }) => query('/v1/search', request),
  response: () => api.SearchResponse,
})

export const getSearchContents = endpoint({
  type: 'api/search/getSearchContents',
  // Takes the same search request as getSearchResult and wraps it, because this path expects a
  // message class of its own.
  request: ({ request }: { request: api.SearchRequest }) =>
    query('/v1/search/content', new api.GetSearchContentRequest({ searchRequest: request })),
  response: () => api.GetSearchContentResponse,
})

export const getNewItems = endpoint({
  type: 'api/search/getNewItems',
  request: ({ request }: { request: api.SearchNewItemExistsRequest }) => query('/v1/search/newItems', request),
  response: () => api.SearchNewItemExistsResponse,
})

export const getSearchConditions = endpoint({
  type: 'api/search/getSearchConditions',
  // Without an argument the default sort is sent. An argument replaces that object whole, so {}
  // sends no sort at all.
  request: (query: { sort?: api.SavedSearchesSort } | undefined) =>
    get('/v1/search/conditions', query ?? { sort: api.SavedSearchesSort.SAVED_SEARCHES_SORT_DEFAULT }),
  response: () => api.GetSearchConditionsResponse,
})

export const getSavedSearchUnseen = endpoint({
  type: 'api/search/getSavedSearchUnseen',
  request: () => get('/v1/search/conditions/unseen'),
  response: () => api.GetSearchConditionsUnseenResponse,
})

export const postSearchCondition = endpoint({
  type: 'api/search/postSearchCondition',
  // undoingRemoval stays on the client: a new saving and an undone removal send the same message.
  request: ({ request }: { request: api.SaveSearchConditionRequest; undoingRemoval?: boolean }) =>
    post('/v1/search/conditions', request),
  response: () => api.SaveSearchConditionResponse,
  isRepeatable: true,
})

export const deleteSearchCondition = endpoint({
  type: 'api/search/deleteSearchCondition',
  request: ({ id }: { id: number }) => del(apiPath`/v1/search/condition/${id}`),
  response: () => api.Empty,
  isRepeatable: true,
})

export const searchRelated = endpoint({
  type: 'api/search/related',
  request: ({ request }: { request: api.RelatedSearchRequest }) => query('/v1/search/related', request),
  response: () => api.RelatedSearchResponse,
})

export const postSearchConditionPin = endpoint({
  type: 'api/search/postSearchConditionPin',
  request: ({ request }: { request: api.PostSearchConditionPinRequest }) => post('/v1/search/condition/pin', request),
  response: () => api.PostSearchConditionPinResponse,
  isRepeatable: true,
})

export const deleteSearchConditionPin = endpoint({
  type: 'api/search/deleteSearchConditionPin',
  // Takes a message, unlike deleteSearchCondition, which names its target in the path.
  request: ({ request }: { request: api.DeleteSearchConditionPinRequest }) => del('/v1/search/condition/pins', request),
  response: () => api.DeleteSearchConditionPinResponse,
  isRepeatable: true,
})

export const getSearchHashtags = endpoint({
  type: 'api/search/getSearchHashtags',
  // Only the keyword is sent, in the message's query field; searchId is left behind.
  request: ({ keyword }: { keyword: string; searchId: string }) =>
    query('/v1/search/hashtags', new api.SearchHashtagsRequest({ query: keyword })),
  response: () => api.SearchHashtagsResponse,
})
