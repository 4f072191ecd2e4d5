import { reg_login_err, reg_login_start } from '@/core/account/events/signInEvents'
import { reg_signup_err, reg_signup_start } from '@/core/account/events/signUpEvents'
import { refusalOf } from '@/core/api/apiError'
import { appleLogin } from '@/core/api/endpoints/social'
import { toFriendlyErrorMessage } from '@/core/api/errorResult'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { restoreIVCert } from '@/core/store/deviceCertOperations'
import {
  APPLE_CANCELED,
  type AppleCredential,
  type AppleRealUserStatus,
  appleAuthentication,
} from '@/platform/appleAuthentication'
import { getRandomBytes } from '@/platform/crypto'
import { api } from '@/schema/api'
import { UserCancelledError } from '@/util/errors'
import { isNonNullObject } from '@/util/values'
import { enterAccount, enterNewAccount } from './enterAccount'

export const AppleAuthenticationScreenSource = { SIGNUP: 0, LOGIN: 1 } as const
export type AppleAuthenticationScreenSource =
  (typeof AppleAuthenticationScreenSource)[keyof typeof AppleAuthenticationScreenSource]

const NONCE_LENGTH = 32
const URL_SAFE = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_-'

const REAL_USER_STATUSES = {
  unsupported: 'AppleRealUserStatus_UNSUPPORTED',
  notDetermined: 'AppleRealUserStatus_UNKNOWN',
  likelyReal: 'AppleRealUserStatus_LIKELY_REAL',
} as const

const makeNonce = () => Array.from(getRandomBytes(NONCE_LENGTH), (byte) => URL_SAFE[byte % URL_SAFE.length]).join('')

const convertToAPIAppleRealUserStatus = (status: AppleRealUserStatus | undefined) =>
  status && api.AppleRealUserStatus[REAL_USER_STATUSES[status]]

const nameOf = ({ givenName, familyName }: NonNullable<AppleCredential['fullName']>) =>
  givenName && familyName ? `${givenName} ${familyName}` : ''

/** Ends without a result when Apple's own sign-in fails. */
export const loginWithApple = createAsyncThunk(
  'apple/login',
  async (source: AppleAuthenticationScreenSource, { dispatch }) => {
    const signupType = api.TrackRequest.SignupType.SIGNUP_APPLE
    const isSignUp = source === AppleAuthenticationScreenSource.SIGNUP
    const trackError = (error: api.Error) =>
      dispatch((isSignUp ? reg_signup_err : reg_login_err).trackThunk({ signupType, error }))
    dispatch((isSignUp ? reg_signup_start : reg_login_start).trackThunk({ signupType }))

    const nonce = makeNonce()
    const credential = await appleAuthentication.signIn({ scopes: ['fullName', 'email'], nonce }).catch((failure) => {
      if (isNonNullObject(failure) && failure.code === APPLE_CANCELED) throw new UserCancelledError()
      trackError(new api.Error({ message: toFriendlyErrorMessage(failure) }))
    })
    if (!credential) return undefined

    const name = nameOf(credential.fullName ?? {})
    const data = new api.LoginAppleRequest({
      authorizationCode: credential.authorizationCode,
      realUserStatus: convertToAPIAppleRealUserStatus(credential.realUserStatus),
      ivCert: await dispatch(restoreIVCert()).unwrap(),
      name,
      nonce,
    })
    const result = await dispatch(appleLogin({ data }))
    if (!appleLogin.fulfilled.match(result)) {
      const error = refusalOf(result)
      if (error) trackError(error)
      throw result
    }

    const { isNewUser, isEmailHidden } = result.payload
    if (isNewUser) dispatch(enterNewAccount(result.payload, { signupType, isEmailHidden }))
    else dispatch(enterAccount(result.payload, signupType))
    return { isNewUser, isNameConfirmationRequired: name === '' }
  },
)
