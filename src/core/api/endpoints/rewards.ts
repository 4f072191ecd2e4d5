import { api } from '@/schema/api'
import { endpoint, get } from '../endpoint'

export const getRewardsPointsBalance = endpoint({
  type: 'api/rewards/getRewardsPointsBalance',
  request: () => get('/v1/rewards/points_balance'),
  response: () => api.GetPointsBalanceResponse,
})

export const checkIsRewardsTargetedUser = endpoint({
  type: 'api/rewards/checkIsRewardsTargetedUser',
  request: () => get('/v1/rewards/is_targeted_user'),
  response: () => api.RewardsIsTargetedUserResponse,
})
