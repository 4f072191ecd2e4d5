import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { route, routeWithBody } from '../frame/routing.ts'
import { addressesOf } from '../places/addresses.ts'
import { setDemand } from '../users/standing.ts'

const MIN_AGE = 18
/** An RSA block in base64. Digits in the clear are refused, and the block is never opened. */
const ENCRYPTED = /^[\w+/]{128,}={0,2}$/

function isAdultsBirthday(birthday: string) {
  const iso = birthday.replace(/^(\d{4})(\d\d)(\d\d)$/, '$1-$2-$3')
  const date = new Date(iso)
  if (date.toJSON()?.slice(0, 10) !== iso || date.getUTCFullYear() < 1900) return false
  return date.setUTCFullYear(date.getUTCFullYear() + MIN_AGE) <= Date.now()
}

/** The app finds the field by the words from "your" on. */
function faultOf(request: api.PostKycVerifyCipRequest) {
  const checks: [isFine: unknown, fault: string][] = [
    [request.firstName.trim(), 'Enter your first name.'],
    [request.lastName.trim(), 'Enter your last name.'],
    [request.lastName.trim() !== 'Fail', 'We couldn’t match your last name. Write it as on your ID.'],
    [request.address1.trim(), 'Enter your address.'],
    [/^\d{5}$/.test(request.zipCode1), 'Enter all five digits of your ZIP code.'],
    [request.city.trim(), 'Enter your city.'],
    [request.state.trim(), 'Enter your state.'],
    [isAdultsBirthday(request.birthday), `Check your date of birth. You need to be ${MIN_AGE} or older.`],
    [ENCRYPTED.test(request.ssnLast4), 'We couldn’t read your SSN. Please enter the digits again.'],
  ]
  return checks.find(([isFine]) => !isFine)?.[1]
}

export const customerIdentificationRoutes = [
  route('GET /v1/kyc/cip', api.GetKycCipResponse, ({ db, requireUser }) => ({
    addresses: addressesOf(db, requireUser()).map(
      ({ address1, address2, zipCode, zipCode2, city, state }) =>
        new api.KycCipAddress({ address1, address2, zipCode1: zipCode, zipCode2, city, state }),
    ),
  })),

  routeWithBody(
    'POST /v1/kyc/verify/cip',
    api.PostKycVerifyCipRequest,
    api.PostKycVerifyCipResponse,
    (call, request) => {
      const userId = call.requireUser()
      const fault = faultOf(request)
      if (fault) throw badInput(fault)
      setDemand(call.db, userId, 'CIP_REQUIRED', false)
      return { verificationStatus: new api.KycVerify({ verifyStatus: api.KycVerify.Status.VERIFIED }) }
    },
  ),
]
