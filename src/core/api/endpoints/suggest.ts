/*
 * Declares the suggestions for searches, titles, categories, brands, hashtags and prices. The
 * lookups by keyword or name pass plain values as URL parameters, while the two price lookups pass
 * a whole message to query.
 */
import { api } from '@/schema/api'
import { endpoint, get, query } from '../endpoint'

export const getSearchSuggestions = endpoint({
  type: 'api/suggest/searches',
  // Without a limit the parameter is left out, so the backend decides how many suggestions to
  // return. Pass the keyword unescaped, because it is encoded when the URL is built: a&b becomes
  // keyword=a%26b, and encoding it here too would double the escapes.
  request: ({ keyword, limit }: { keyword: string; limit?: number }) => get('/v1/suggest/searches', { keyword, limit }),
  response: () => api.SuggestSearchesResponse,
})

export const getTitleSuggestion = endpoint({
  type: 'api/suggest/getTitleSuggestion',
  request: ({ keyword }: { keyword: string }) => get('/v1/suggest/title', { keyword }),
  response: () => api.KeywordSuggestionResponse,
})

export const getCategorySuggestion = endpoint({
  type: 'api/suggest/getCategorySuggestion',
  request: ({ name }: { name: string }) => get('/v1/suggest/categories', { name }),
  response: () => api.CategorySuggestionResponse,
})

export const getBrandSuggestion = endpoint({
  type: 'api/suggest/getBrandSuggestion',
  // An undefined categoryId is left out of the URL, so the lookup then goes by name alone.
  request: ({ name, categoryId }: { name: string; categoryId?: number }) =>
    get('/v1/suggest/brands', { name, categoryId }),
  response: () => api.BrandsSuggestionResponse,
})

export const getPriceSuggestion = endpoint({
  type: 'api/suggest/price',
  request: (message: api.PriceSuggestionRequest) => query('/v1/suggest/price', message),
  response: () => api.PriceSuggestionResponse,
})

export const getSmartPrice = endpoint({
  type: 'api/suggest/getSmartPrice',
  request: (message: api.SmartPricingSuggestionRequest) => query('/v1/suggest/smartPricing', message),
  response: () => api.SmartPricingSuggestionResponse,
})

export const suggestHashtags = endpoint({
  type: 'api/suggest/hashtags',
  request: ({ keyword, limit }: { keyword: string; limit?: number }) => get('/v1/suggest/hashtags', { keyword, limit }),
  response: () => api.SuggestHashtagsResponse,
})
