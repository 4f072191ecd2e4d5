import { api } from '@/schema/api'
import { endpoint, get } from '../endpoint'

export const getHighVolumeSeller = endpoint({
  type: 'api/kyc/getHighVolumeSeller',
  request: () => get('/v1/kyc/getHighVolumeSeller'),
  response: () => api.GetHighVolumeSellerResponse,
})
