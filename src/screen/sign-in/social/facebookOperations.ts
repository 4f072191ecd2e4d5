import { reg_login_err, reg_login_start } from '@/core/account/events/signInEvents'
import { reg_signup_start } from '@/core/account/events/signUpEvents'
import { refusalOf } from '@/core/api/apiError'
import { facebookLogin, facebookRegister, facebookVerification } from '@/core/api/endpoints/social'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { restoreDeviceCerts } from '@/core/store/deviceCertOperations'
import { api } from '@/schema/api'
import { unlessOvertaken } from '../operations/unlessOvertaken'
import { enterAccount, enterNewAccount } from './enterAccount'
import { downloadPhoto, type FacebookProfile, fetchMe, getAccessToken, getGender } from './facebookAccount'

type Registration = { email?: string; username: string; facebookUser: FacebookProfile; facebookToken: string }

const PROFILE_FIELDS = 'name, email, gender, birthday, picture.type(large)'
const signupType = api.TrackRequest.SignupType.SIGNUP_FACEBOOK

/** The backend wants address and name confirmed before it makes the account. */
export class FacebookConfirmationRequiredError extends Error {
  override name = 'FacebookConfirmationRequiredError'
  // Private fields, so that no log can print them.
  readonly #user: FacebookProfile
  readonly #token: string

  constructor(user: FacebookProfile, token: string) {
    super('The details from Facebook need to be confirmed')
    this.#user = user
    this.#token = token
  }

  get user() {
    return this.#user
  }

  get token() {
    return this.#token
  }
}

export const facebookSignUp = createAsyncThunk(
  'facebook/signUp',
  async ({ email, username, facebookUser, facebookToken }: Registration, { dispatch, getState }) => {
    const [ivCert, androidSuppliments] = await dispatch(restoreDeviceCerts()).unwrap()
    const data = new api.RegisterFacebookRequest({
      name: username,
      email,
      facebookAccessToken: facebookToken,
      birthday: facebookUser.birthday,
      gender: getGender(facebookUser.gender),
      photo: await downloadPhoto(facebookUser.picture),
      ivCert,
      androidSuppliments,
    })
    const answer = await unlessOvertaken(getState, dispatch(facebookRegister({ data })).unwrap())
    dispatch(enterNewAccount(answer, { signupType }))
    return answer
  },
)

/** Ends with a `RegisterFacebookResponse` when it has made the account. */
export const loginWithFacebook = createAsyncThunk('facebook/login', async (_, { dispatch }) => {
  dispatch(reg_login_start.trackThunk({ signupType }))
  const { accessToken } = await getAccessToken()
  const profile = await fetchMe(accessToken, PROFILE_FIELDS)
  const [ivCert, androidSuppliments] = await dispatch(restoreDeviceCerts()).unwrap()

  const data = new api.LoginFacebookRequest({ facebookAccessToken: accessToken, ivCert, androidSuppliments })
  const login = await dispatch(facebookLogin({ data }))
  if (facebookLogin.fulfilled.match(login)) {
    dispatch(enterAccount(login.payload, signupType))
    return login.payload
  }
  const error = refusalOf(login)
  if (error?.code !== api.Error.Code.FACEBOOK_UNREGISTERED) {
    if (error) dispatch(reg_login_err.trackThunk({ signupType, error }))
    throw login
  }

  dispatch(reg_signup_start.trackThunk({ signupType }))
  const registration = await dispatch(
    facebookSignUp({ email: profile.email, username: profile.name, facebookUser: profile, facebookToken: accessToken }),
  )
  if (refusalOf(registration)?.code === api.Error.Code.FACEBOOK_CONFIRMATION_REQUIRED) {
    throw new FacebookConfirmationRequiredError(profile, accessToken)
  }
  return registration
})

export const verifyFacebook = createAsyncThunk('facebook/verify', async (_, { dispatch }) => {
  const { accessToken } = await getAccessToken()
  const data = new api.FacebookVerificationRequest({ facebookAccessToken: accessToken })
  return dispatch(facebookVerification({ data }))
})
