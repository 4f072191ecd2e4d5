import { api } from '@/schema/api'
import { endpoint, get } from '../endpoint'

export const getMasterSet = endpoint({
  type: 'api/master/getMasterSet',
  request: ({ since }: { since?: number }) => get('/v1/master', { since }),
  response: () => api.MasterResponse,
})
