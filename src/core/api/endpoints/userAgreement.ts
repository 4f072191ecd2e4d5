import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const postConsent = endpoint({
  type: 'api/userAgreement/postConsent',
  request: ({ request }: { request: api.ConsentUserAgreementRequest }) => post('/v1/user_agreement/consent', request),
  response: () => api.ConsentUserAgreementResponse,
})
