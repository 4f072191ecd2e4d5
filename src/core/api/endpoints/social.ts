/*
 * Declares sign-in through Apple, Google and Facebook, plus registration and verification for
 * Facebook. Each call posts the caller's message unchanged. None is marked repeatable, so a lost
 * answer ends in an error and not in a second attempt. facebookVerification alone answers with an
 * empty message, so its success is the whole result.
 */
import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const appleLogin = endpoint({
  type: 'api/apple/appleLogin',
  request: ({ data }: { data: api.LoginAppleRequest }) => post('/v1/apple/login', data),
  response: () => api.LoginAppleResponse,
})

export const googleLogin = endpoint({
  type: 'api/google/googleLogin',
  request: ({ data }: { data: api.LoginGoogleRequest }) => post('/v1/google/sign_in', data),
  response: () => api.LoginGoogleResponse,
})

export const facebookLogin = endpoint({
  type: 'api/facebook/facebookLogin',
  request: ({ data }: { data: api.LoginFacebookRequest }) => post('/v1/facebook/login', data),
  response: () => api.LoginFacebookResponse,
})

export const facebookRegister = endpoint({
  type: 'api/facebook/facebookRegister',
  request: ({ data }: { data: api.RegisterFacebookRequest }) => post('/v1/facebook/user', data),
  response: () => api.RegisterFacebookResponse,
})

export const facebookVerification = endpoint({
  type: 'api/facebook/facebookVerification',
  request: ({ data }: { data: api.FacebookVerificationRequest }) => post('/v1/facebook/verification', data),
  response: () => api.Empty,
})
