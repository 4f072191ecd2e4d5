/*
 * Declares the read of the to-do count, which takes no argument.
 */
import { api } from '@/schema/api'
import { endpoint, get } from '../endpoint'

export const getTodoCount = endpoint({
  type: 'api/todo/getTodoCount',
  request: () => get('/v1/todo/count'),
  response: () => api.GetTodoCountResponse,
})
