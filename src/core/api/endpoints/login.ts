import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const login = endpoint({
  type: 'api/login/login',
  request: ({ data }: { data: api.LoginRequest }) => post('/v1/login', data),
  response: () => api.LoginResponse,
})
