/*
 * Asks whether an IMEI should be captured and whether one is valid. Both only ask, so they may be
 * repeated.
 */
import { api } from '@/schema/api'
import { endpoint, query } from '../endpoint'

export const shouldCaptureImei = endpoint({
  type: 'api/imei/shouldCaptureImei',
  request: ({ data }: { data: api.ShouldCaptureImeiRequest }) => query('/v1/imei/capture_check', data),
  response: () => api.ShouldCaptureImeiResponse,
})

export const validateImei = endpoint({
  type: 'api/imei/validateImei',
  // The answer is empty, so the result shows only in whether the call succeeds.
  request: ({ data }: { data: api.ValidateImeiRequest }) => query('/v1/imei/validate', data),
  response: () => api.Empty,
})
