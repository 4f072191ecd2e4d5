/*
 * Declares the two halves of a consent: asking for the consent dialog and posting the user's
 * consent. Posting is not marked repeatable, so a lost answer surfaces as an error.
 */
import { api } from '@/schema/api'
import { endpoint, post, query } from '../endpoint'

export const getConsentModal = endpoint({
  type: 'api/userAgreement/getConsentModal',
  request: ({ request }: { request: api.GetUserAgreementConsentModalRequest }) =>
    query('/v1/user_agreement/get_consent_modal', request),
  response: () => api.GetUserAgreementConsentModalResponse,
})

export const postConsent = endpoint({
  type: 'api/userAgreement/postConsent',
  request: ({ request }: { request: api.ConsentUserAgreementRequest }) => post('/v1/user_agreement/consent', request),
  response: () => api.ConsentUserAgreementResponse,
})
