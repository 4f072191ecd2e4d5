import { api } from '@/schema/api'
import { endpoint, get, post } from '../endpoint'

export const getNewListerOnboarding = endpoint({
  type: 'api/getNewListerOnboarding',
  request: () => get('/v1/new_lister_onboard'),
  response: () => api.GetNewListerOnboardResponse,
})

export const updateNewListerOnboarding = endpoint({
  type: 'api/updateNewListerOnboarding',
  request: ({ data }: { data?: string[] } = {}) =>
    post('/v1/new_lister_onboard', new api.PostNewListerOnboardRequest({ templateDraftIds: data })),
  response: () => api.PostNewListerOnboardResponse,
})
