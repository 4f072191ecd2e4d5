import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get } from '../endpoint'

export const getMeetupEligibility = endpoint({
  type: 'api/meetup/getMeetupEligibility',
  request: ({ zipCode }: { zipCode: string }) => get(apiPath`/v1/meetup/eligibility/${zipCode}`),
  response: () => api.GetMeetupEligibilityByZipCodeResponse,
})
