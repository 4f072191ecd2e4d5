import { reg_signup_comp, reg_signup_err } from '@/core/account/events/signUpEvents'
import { refusalOf } from '@/core/api/apiError'
import { sendSms, smsVerification, updateSmsVerification, verificationFinish } from '@/core/api/endpoints/sms'
import { updateUserToken } from '@/core/store/authOperations'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { restoreDeviceCerts } from '@/core/store/deviceCertOperations'
import type { AppDispatch } from '@/core/store/types'
import { api } from '@/schema/api'
import { getRecaptcha } from './getRecaptcha'
import { unlessOvertaken } from './unlessOvertaken'

const signupType = api.TrackRequest.SignupType.SIGNUP_EMAIL

/** The answer of one call of the sign-up. A failure ends the operation, and the backend's refusal is tracked. */
async function step<Answer>(
  dispatch: AppDispatch,
  call: Promise<{ payload: unknown }> & { unwrap(): Promise<Answer> },
) {
  const error = refusalOf(await call)
  if (error) dispatch(reg_signup_err.trackThunk({ signupType, error }))
  return call.unwrap()
}

type Applicant = { name: string; emailAddress: string; password: string }

export const startVerification = createAsyncThunk(
  'sms/verification',
  async ({ name, emailAddress: email, password }: Applicant, { dispatch }) => {
    const [ivCert, androidSuppliments] = await dispatch(restoreDeviceCerts()).unwrap()
    const recaptchaToken = (await getRecaptcha('sign_up')) ?? ''
    const data = new api.CreateSmsRequest({ name, email, password, ivCert, androidSuppliments, recaptchaToken })
    return step(dispatch, dispatch(smsVerification({ data })))
  },
)

export const registerPhoneNumber = createAsyncThunk(
  'sms/registerPhoneNumber',
  async ({ id, phoneNumber }: { id: number; phoneNumber: string }, { dispatch }) => {
    const data = new api.UpdateSmsVerificationRequest({ phoneNumber })
    await step(dispatch, dispatch(updateSmsVerification({ id, data })))
    return step(dispatch, dispatch(sendSms({ id })))
  },
)

export const verifyCode = createAsyncThunk(
  'api/sms/verifyCode',
  async (typed: { id: number; code: string }, { dispatch, getState }) => {
    const userToken = await unlessOvertaken(getState, step(dispatch, dispatch(verificationFinish(typed))))
    dispatch(reg_signup_comp.trackThunk({ signupType }))
    dispatch(updateUserToken({ userToken, isSignup: true }))
  },
)
