import { api } from '@/schema/api'
import { endpoint, get } from '../endpoint'

export const getInboxTopics = endpoint({
  type: 'api/inbox/getInboxTopics',
  request: ({ filter, nextPageId }: { filter?: string | null; nextPageId?: string }) =>
    get('/v1/inbox/topics', { filter: filter ?? undefined, chatPagerId: nextPageId }),
  response: () => api.GetInboxTopicsResponse,
})
