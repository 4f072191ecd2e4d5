import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const shouldCaptureImei = endpoint({
  type: 'api/imei/shouldCaptureImei',
  request: ({ data }: { data: api.ShouldCaptureImeiRequest }) => post('/v1/imei/capture_check', data),
  response: () => api.ShouldCaptureImeiResponse,
})

export const validateImei = endpoint({
  type: 'api/imei/validateImei',
  request: ({ data }: { data: api.ValidateImeiRequest }) => post('/v1/imei/validate', data),
  response: () => api.Empty,
})
