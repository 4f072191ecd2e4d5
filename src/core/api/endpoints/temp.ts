/*
 * Declares the photo upload, which may take a minute instead of the default 20 seconds and may be
 * sent twice.
 */
import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'
import { ONE_MINUTE_TIMEOUT } from '../request'

export const uploadPhoto = endpoint({
  type: 'api/temp/uploadPhoto',
  request: ({ data }: { data: api.PhotoUploadRequest }) => post('/v1/temp/photo', data),
  response: () => api.PhotoUploadResponse,
  timeout: ONE_MINUTE_TIMEOUT,
  isRepeatable: true,
})
