import { api } from '@/schema/api'
import { endpoint, get } from '../endpoint'

export const LocalEnvDefaultPort = { web: '3000', hc: '3001' } as const

export const getPrRedirectionSupportedMicroservices = endpoint({
  type: 'debug/getPrRedirectionSupportedMicroservices',
  request: () => get('/v1/pr_redirection/get_supported_services'),
  response: () => api.GetPRRedirectionSupportedServicesResponse,
})
