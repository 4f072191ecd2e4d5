import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get } from '../endpoint'

export const getNews = endpoint({
  type: 'api/news/getNews',
  request: ({ newsId }: { newsId: string }) => get(apiPath`/v1/news/${newsId}`),
  response: () => api.GetNewsResponse,
})
