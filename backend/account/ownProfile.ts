/*
 * Saves a signed-in user's edits to their own name, introduction, photo and gender. The profile
 * route handles its fields one after another, each with its own changeUser call, and then reads
 * the row again so that the answer shows what is stored.
 */
import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { routeWithBody } from '../frame/routing.ts'
import { storeUpload, uploadPath } from '../pictures/uploads.ts'
import { toUser } from '../users/userMessages.ts'
import { changeUser, getUser } from '../users/users.ts'
import { nameFaultOf } from './nameRules.ts'

const MAX_INTRODUCTION_LENGTH = 1000

export const ownProfileRoutes = [
  // A field that wasn't sent stays as it is.
  routeWithBody('PUT /v1/profile', api.UpdateUserProfileRequest, api.UpdateUserProfileResponse, (call, request) => {
    const { db } = call
    const userId = call.requireUser()
    const { introduction, photo } = request
    // A name sent as an empty string still reaches nameFaultOf; only one that is absent from the
    // request is skipped.
    if (Object.hasOwn(request, 'name')) {
      const name = request.name.trim()
      const fault = nameFaultOf(name)
      if (fault) throw badInput(fault)
      changeUser(db, userId, { name })
    }
    // An introduction sent empty passes and clears the stored one.
    if (Object.hasOwn(request, 'introduction')) {
      if (introduction.length > MAX_INTRODUCTION_LENGTH) throw badInput('Use at most 1,000 characters about yourself.')
      changeUser(db, userId, { introduction })
    }
    // A photo without bytes counts as not sent, so the current one stays.
    if (photo.length > 0) changeUser(db, userId, { photo: uploadPath(storeUpload(db, userId, photo)) })
    return { user: toUser(call, getUser(db, userId)) }
  }),

  routeWithBody(
    'POST /v1/personal_attribute/gender',
    api.PersonalAttributeGenderRequest,
    api.PersonalAttributeGenderResponse,
    ({ db, requireUser }, { attributes }) => {
      const userId = requireUser()
      if (!attributes || !Object.values(api.Gender).includes(attributes.gender)) throw badInput('Choose one answer.')
      changeUser(db, userId, { gender: attributes.gender })
      return { attributes, message: 'Saved' }
    },
  ),
]
