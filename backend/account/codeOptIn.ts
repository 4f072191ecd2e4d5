import { api } from '../../src/schema/api.ts'
import { badInput, Refusal } from '../frame/refusal.ts'
import { route, routeWithBody } from '../frame/routing.ts'
import { changeUser, getUser } from '../users/users.ts'

const { YES, NO } = api.OptInStatus.Status
const { MFA_TYPE_SMS } = api.MFAType

/** Whether a user wants a code at sign-in. Codes go to the phone only. */
export const codeOptInRoutes = [
  route('GET /v1/user/mfa/opt_in_status', api.GetUserMFAOptInStatusResponse, ({ db, requireUser }) => {
    const status = getUser(db, requireUser()).needsSignInCode ? YES : NO
    const title = new api.AttributedString({ string: 'Text message' })
    return { statuses: [new api.OptInStatus({ type: MFA_TYPE_SMS, status, title })] }
  }),

  routeWithBody('POST /v1/user/mfa/opt_in_status', api.PostUserMFAOptInStatusRequest, api.Empty, (call, request) => {
    const user = getUser(call.db, call.requireUser())
    if (request.status?.type !== MFA_TYPE_SMS) throw badInput('Codes can only be sent by text message.')
    const needsSignInCode = request.status.status === YES
    const hasAgreedToCodes = user.hasAgreedToCodes || request.OptInMFADeliveryConsent
    if (needsSignInCode && !user.phoneNumber) {
      throw new Refusal(400, 'MFA_OPT_IN_MEDIUM_UNVERIFIED', 'Verify your phone number first.')
    }
    if (needsSignInCode && !hasAgreedToCodes) {
      throw new Refusal(400, 'MFA_OPT_IN_SMS_CONSENT_REQUIRED', 'Agree to get codes by text message first.')
    }
    changeUser(call.db, user.id, { needsSignInCode, hasAgreedToCodes })
    return {}
  }),
]
