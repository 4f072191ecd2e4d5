import { facebook } from '@/platform/facebook'
import { api } from '@/schema/api'
import { UserCancelledError } from '@/util/errors'
import { isNonNullObject } from '@/util/values'
import { withTimeout } from '@/util/withTimeout'

export type FacebookProfile = {
  name: string
  email?: string
  gender?: string
  birthday?: string
  picture?: { data?: { url?: string } }
}

const PHOTO_TIMEOUT_MS = 10_000

export async function getAccessToken() {
  // So that an earlier login is never used without the user's say.
  facebook.logOut()
  const { isCancelled } = await facebook.logInWithPermissions(['email', 'public_profile']).catch((error) => {
    throw new Error(`failed to log in to Facebook: ${error}`)
  })
  if (isCancelled) throw new UserCancelledError()
  const token = await facebook.getCurrentAccessToken()
  if (!token) throw new Error('failed to get Facebook access token')
  return token
}

const isProfile = (answer: unknown): answer is FacebookProfile =>
  isNonNullObject(answer) && typeof answer.name === 'string'

export async function fetchMe(accessToken: string, fields: string) {
  const answer = await facebook.requestGraph('/me', { accessToken, fields })
  if (!isProfile(answer)) throw new Error('Facebook Login is currently not available. Please try again.')
  return answer
}

async function fetchBytes(url: string) {
  const response = await fetch(url)
  return response.ok ? new Uint8Array(await response.arrayBuffer()) : undefined
}

/** Nothing when it can't be had: an account can do without a photo. */
export async function downloadPhoto(picture: FacebookProfile['picture']) {
  const url = picture?.data?.url
  if (!url?.startsWith('https://')) return undefined
  return withTimeout(fetchBytes(url), PHOTO_TIMEOUT_MS).catch(() => undefined)
}

export function getGender(gender: string | undefined) {
  if (gender === 'male') return api.Gender.MALE
  return gender === 'female' ? api.Gender.FEMALE : api.Gender.OTHER
}
