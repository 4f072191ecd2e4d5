import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get, post } from '../endpoint'

export const getMeetupEligibility = endpoint({
  type: 'api/meetup/getMeetupEligibility',
  request: ({ zipCode }: { zipCode: string }) => get(apiPath`/v1/meetup/eligibility/${zipCode}`),
  response: () => api.GetMeetupEligibilityByZipCodeResponse,
})

export const postMeetupSurveyResponse = endpoint({
  type: 'api/meetup/postMeetupSurveyResponse',
  request: ({ request }: { request: api.CreateOrUpdateMeetupSurveyRequest }) => post('/v1/meetup/survey', request),
  response: () => api.CreateOrUpdateMeetupSurveyResponse,
})
