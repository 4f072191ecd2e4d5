import { api } from '@/schema/api'
import { endpoint, get, post } from '../endpoint'

export const getHighVolumeSeller = endpoint({
  type: 'api/kyc/getHighVolumeSeller',
  request: () => get('/v1/kyc/getHighVolumeSeller'),
  response: () => api.GetHighVolumeSellerResponse,
})

export const getKycVerificationStatus = endpoint({
  type: 'api/kyc/getKycVerificationStatus',
  request: () => get('/v1/kyc/getVerificationStatus'),
  response: () => api.GetVerificationStatusResponse,
})

export const getCip = endpoint({
  type: 'api/kyc/cip',
  request: () => get('/v1/kyc/cip'),
  response: () => api.GetKycCipResponse,
})

export const postCipVerify = endpoint({
  type: 'api/kyc/verify/cip',
  request: ({ data }: { data: api.PostKycVerifyCipRequest }) => post('/v1/kyc/verify/cip', data),
  response: () => api.PostKycVerifyCipResponse,
})

export const startKyc = endpoint({
  type: 'api/kyc/start',
  request: () => post('/v1/kyc/start'),
  response: () => api.Empty,
})

export const startJumio = endpoint({
  type: 'api/jumio/start',
  request: () => post('/v1/kyc/govtid/jumio_start'),
  response: () => api.PostKycGovtIdJumioStartResponse,
})

export const submitJumio = endpoint({
  type: 'api/jumio/submit',
  request: ({ data }: { data: api.PostKycGovtIdJumioSubmitRequest }) => post('/v1/kyc/govtid/jumio_submit', data),
  response: () => api.Empty,
})
