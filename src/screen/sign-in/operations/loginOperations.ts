import { reg_login_comp, reg_login_err, reg_login_start } from '@/core/account/events/signInEvents'
import { refusalOf } from '@/core/api/apiError'
import { login } from '@/core/api/endpoints/login'
import { updateInvitationCode } from '@/core/preferences/invitationPreferences'
import { updateUserToken } from '@/core/store/authOperations'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { restoreDeviceCerts } from '@/core/store/deviceCertOperations'
import { api } from '@/schema/api'
import { getRecaptcha } from './getRecaptcha'

export type SecondFactor = { mfaSMSConsent?: boolean; mfaVoiceConsent?: boolean; mfaCode?: string }

export const loginWithEmail = createAsyncThunk(
  'auth/loginWithEmail',
  async (credentials: { email: string; password: string } & SecondFactor, { dispatch }) => {
    const signupType = api.TrackRequest.SignupType.SIGNUP_EMAIL
    dispatch(reg_login_start.trackThunk({ signupType }))
    const recaptchaToken = await getRecaptcha('login')
    const [ivCert, androidSuppliments] = await dispatch(restoreDeviceCerts()).unwrap()

    const data = new api.LoginRequest({ ...credentials, recaptchaToken, ivCert, androidSuppliments })
    const result = await dispatch(login({ data }))
    if (!login.fulfilled.match(result)) {
      const error = refusalOf(result)
      if (error) dispatch(reg_login_err.trackThunk({ signupType, error }))
      throw result
    }

    dispatch(reg_login_comp.trackThunk({ signupType }))
    dispatch(updateUserToken({ userToken: result.payload, isSignup: false }))
    dispatch(updateInvitationCode(null))
  },
)
