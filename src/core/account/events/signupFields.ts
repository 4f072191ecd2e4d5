import { applyError } from '@/core/analytics/appliers'
import type { api } from '@/schema/api'

type Road = { signupType: api.TrackRequest.SignupType; isEmailHidden?: boolean }

export function applyRoad(request: api.TrackRequest, { signupType, isEmailHidden }: Road) {
  request.signupType = signupType
  if (isEmailHidden !== undefined) request.isEmailHidden = isEmailHidden
}

export function applyRefusal(request: api.TrackRequest, { error, ...road }: Road & { error: api.Error }) {
  applyRoad(request, road)
  return applyError(request, error)
}
