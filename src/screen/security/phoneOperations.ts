import {
  getUserSelf,
  sendSms,
  smsVerification,
  updateSmsVerification,
  verificationFinish,
} from '@/core/api/endpoints/user'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'

export const startVerification = createAsyncThunk('user/sms/verification', (_, { dispatch }) =>
  dispatch(smsVerification()),
)

export const registerPhoneNumber = createAsyncThunk(
  'user/sms/registerPhoneNumber',
  async ({ id, phoneNumber }: { id: number; phoneNumber: string }, { dispatch }) => {
    await dispatch(updateSmsVerification({ id, data: new api.UpdateSmsVerificationRequest({ phoneNumber }) })).unwrap()
    return dispatch(sendSms({ id }))
  },
)

export const verifyCode = createAsyncThunk(
  'user/sms/verifyCode',
  async (typed: { id: number; code: string }, { dispatch }) => {
    await dispatch(verificationFinish(typed)).unwrap()
    // The number is verified by now, whether or not the reload comes through.
    await dispatch(getUserSelf())
  },
)
