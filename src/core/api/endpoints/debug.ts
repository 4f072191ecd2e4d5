/*
 * Asks which services support redirection to a pull request, and which version the backend has.
 * Both are plain reads without an argument.
 */
import { api } from '@/schema/api'
import { endpoint, get } from '../endpoint'

export const getPrRedirectionSupportedMicroservices = endpoint({
  type: 'debug/getPrRedirectionSupportedMicroservices',
  request: () => get('/v1/pr_redirection/get_supported_services'),
  response: () => api.GetPRRedirectionSupportedServicesResponse,
})

export const getVersion = endpoint({
  type: 'api/version/getVersion',
  request: () => get('/v1/version'),
  response: () => api.VersionResponse,
})
