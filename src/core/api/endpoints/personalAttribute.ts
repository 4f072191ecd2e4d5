import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const personalAttributeGender = endpoint({
  type: 'api/personalAttribute/personalAttributeGender',
  request: ({ request }: { request: api.PersonalAttributeGenderRequest }) =>
    post('/v1/personal_attribute/gender', request),
  response: () => api.PersonalAttributeGenderResponse,
})
