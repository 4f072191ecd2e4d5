/*
 * Shows and changes whether a user gets one-time codes by text message and by email. Reading turns
 * two flags of the user's row into a list. Writing picks one of two switch functions by the type
 * sent, which either throws a refusal or returns the columns to change, and the route then stores
 * those.
 */
import { api } from '../../src/schema/api.ts'
import { badInput, Refusal } from '../frame/refusal.ts'
import { route, routeWithBody } from '../frame/routing.ts'
import { changeUser, getUser, type UserRow } from '../users/users.ts'

const { YES, NO } = api.OptInStatus.Status
const { MFA_TYPE_SMS, MFA_TYPE_EMAIL } = api.MFAType

const toRow = (type: api.MFAType, title: string, isOn: boolean) =>
  new api.OptInStatus({ type, status: isOn ? YES : NO, title: new api.AttributedString({ string: title }) })

/**
 * Both checks concern switching on; switching off passes without a number or consent.
 */
function switchTextCodes(user: UserRow, needsSignInCode: boolean, hasJustAgreed: boolean) {
  // Consent lasts: switching codes off and on again doesn't ask a second time.
  const hasAgreedToCodes = user.hasAgreedToCodes || hasJustAgreed
  // Comes before the question of consent, which would be pointless without a number.
  if (needsSignInCode && !user.phoneNumber) {
    throw new Refusal(400, 'MFA_OPT_IN_MEDIUM_UNVERIFIED', 'To get codes by text message, verify your number first.')
  }
  if (needsSignInCode && !hasAgreedToCodes) {
    const question = 'Do you agree to get codes by text message or phone call? Message and data rates may apply.'
    throw new Refusal(400, 'MFA_OPT_IN_SMS_CONSENT_REQUIRED', question)
  }
  return { needsSignInCode, hasAgreedToCodes }
}

function switchEmailCodes(user: UserRow, needsEmailCode: boolean) {
  if (needsEmailCode && !user.isEmailVerified) {
    throw new Refusal(400, 'MFA_OPT_IN_EMAIL_NOT_VERIFIED', `To get codes by email, verify ${user.email} first.`)
  }
  return { needsEmailCode }
}

/** By which media a user wants one-time codes. */
export const codeOptInRoutes = [
  route('GET /v1/user/mfa/opt_in_status', api.GetUserMFAOptInStatusResponse, ({ db, requireUser }) => {
    const { needsSignInCode, needsEmailCode } = getUser(db, requireUser())
    return {
      statuses: [toRow(MFA_TYPE_SMS, 'Text message', needsSignInCode), toRow(MFA_TYPE_EMAIL, 'Email', needsEmailCode)],
    }
  }),

  routeWithBody('POST /v1/user/mfa/opt_in_status', api.PostUserMFAOptInStatusRequest, api.Empty, (call, request) => {
    const user = getUser(call.db, call.requireUser())
    const type = request.status?.type
    if (type !== MFA_TYPE_SMS && type !== MFA_TYPE_EMAIL) throw badInput('Codes come by text message or by email.')
    // Whatever isn't YES switches codes off, a missing status included.
    const isOn = request.status?.status === YES
    const changes =
      type === MFA_TYPE_SMS
        ? switchTextCodes(user, isOn, request.OptInMFADeliveryConsent)
        : switchEmailCodes(user, isOn)
    changeUser(call.db, user.id, changes)
    return {}
  }),
]
