/*
 * Declares the steps that verify a phone number: smsVerification starts a verification, sendSms or
 * callPhone has the code delivered, and verificationFinish hands in the code. The steps after the
 * first must carry the same numeric id in their paths, and so must updateSmsVerification, which
 * changes a verification already started.
 */
import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, post, put } from '../endpoint'

// For a sign-up. A signed-in user's operations of the same names belong to the user service.

export const smsVerification = endpoint({
  type: 'api/sms/smsVerification',
  request: ({ data }: { data: api.CreateSmsRequest }) => post('/v1/sms/verification', data),
  response: () => api.SmsVerificationResponse,
})

export const updateSmsVerification = endpoint({
  type: 'api/sms/updateSmsVerification',
  request: ({ id, data }: { id: number; data: api.UpdateSmsVerificationRequest }) =>
    put(apiPath`/v1/sms/verification/${id}`, data),
  response: () => api.Empty,
})

export const sendSms = endpoint({
  type: 'api/sms/sendSms',
  request: ({ id }: { id: number }) => post(apiPath`/v1/sms/verification/${id}/send`),
  response: () => api.Empty,
})

export const callPhone = endpoint({
  type: 'api/sms/callPhone',
  request: ({ id }: { id: number }) => post(apiPath`/v1/sms/verification/${id}/send/phone`),
  response: () => api.Empty,
})

export const verificationFinish = endpoint({
  type: 'api/sms/verificationFinish',
  // The code travels in the field named captcha. Finishing answers with a CreateSmsUserResponse
  // here, while the user service's operation of this name answers with an empty message.
  request: ({ id, code }: { id: number; code: string }) =>
    post(apiPath`/v1/sms/verification/${id}/finish`, new api.CreateSmsUserRequest({ captcha: code })),
  response: () => api.CreateSmsUserResponse,
})
