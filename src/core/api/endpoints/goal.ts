/*
 * Reads the goal presets and the latest goal, and edits or deletes a goal. Both writes are POSTs
 * with an empty answer.
 */
import { api } from '@/schema/api'
import { endpoint, get, post } from '../endpoint'

export const getGoalPresets = endpoint({
  type: 'api/goal/presets',
  request: () => get('/v1/goal/presets'),
  response: () => api.GoalStartPreset,
})

export const getGoalLatest = endpoint({
  type: 'api/goal/getGoalLatest',
  request: () => get('/v1/goal/latest'),
  response: () => api.Goal,
})

export const postGoalEdit = endpoint({
  type: 'api/goal/edit',
  request: ({ data }: { data: api.GoalStartRequest }) => post('/v1/goal/edit', data),
  response: () => api.Empty,
})

export const postGoalDelete = endpoint({
  type: 'api/goal/postGoalDelete',
  // Takes no argument and sends no body, so the request itself doesn't say which goal is meant.
  request: () => post('/v1/goal/delete'),
  response: () => api.Empty,
})
