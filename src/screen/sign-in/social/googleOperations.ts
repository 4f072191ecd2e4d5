import { Platform } from 'react-native'
import { reg_login_comp, reg_login_err, reg_login_start } from '@/core/account/events/signInEvents'
import { refusalOf } from '@/core/api/apiError'
import { googleLogin } from '@/core/api/endpoints/social'
import { updateInvitationCode } from '@/core/preferences/invitationPreferences'
import { updateUserToken } from '@/core/store/authOperations'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { restoreDeviceCerts } from '@/core/store/deviceCertOperations'
import { buildSettings } from '@/platform/buildSettings'
import { GOOGLE_CANCELLED, googleSignIn } from '@/platform/googleSignIn'
import { api } from '@/schema/api'
import { UserCancelledError } from '@/util/errors'
import { Logger } from '@/util/logger'
import { isNonNullObject } from '@/util/values'

async function getIdToken() {
  const { PIRNAT_INFO_GOOGLE_CLIENT_ID: iosClientId, PIRNAT_INFO_GOOGLE_WEB_CLIENT_ID: webClientId } = buildSettings
  googleSignIn.configure({ iosClientId, webClientId: Platform.OS === 'ios' ? iosClientId : webClientId })
  try {
    await googleSignIn.hasPlayServices()
    return (await googleSignIn.signIn()).idToken
  } catch (error) {
    if (isNonNullObject(error) && error.code === GOOGLE_CANCELLED) throw new UserCancelledError()
    Logger.warn('Google sign-in: Failed to get token', { error: String(error) })
    throw error
  }
}

/** Reports itself as a login, also when it makes the account. */
export const loginWithGoogle = createAsyncThunk('google/login', async (_, { dispatch }) => {
  const signupType = api.TrackRequest.SignupType.SIGNUP_GOOGLE
  dispatch(reg_login_start.trackThunk({ signupType }))
  const googleIdToken = await getIdToken()
  const [ivCert, androidSuppliments] = await dispatch(restoreDeviceCerts()).unwrap()

  const data = new api.LoginGoogleRequest({ googleIdToken, ivCert, androidSuppliments })
  const result = await dispatch(googleLogin({ data }))
  if (!googleLogin.fulfilled.match(result)) {
    const error = refusalOf(result)
    if (error) dispatch(reg_login_err.trackThunk({ signupType, error }))
    throw result
  }

  const { isNewUser } = result.payload
  dispatch(reg_login_comp.trackThunk({ signupType }))
  dispatch(updateUserToken({ userToken: result.payload, isSignup: isNewUser }))
  if (!isNewUser) dispatch(updateInvitationCode(null))
  return result.payload
})
