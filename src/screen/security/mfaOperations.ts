import { fetchMfaOptInStatus, mfaResend, postMfaOptInStatus } from '@/core/api/endpoints/mfa'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'
import { illegalState, throwError } from '@/util/illegalState'
import { noop } from '@/util/values'

type Medium = { type: api.MFAType }

export const resendMFA = createAsyncThunk('mfa/resend', ({ type }: { type: api.MfaResendRequest.Type }, { dispatch }) =>
  dispatch(mfaResend({ data: new api.MfaResendRequest({ type }) })),
)

export const getMfaOptInStatus = createAsyncThunk('mfa/getOptInStatus', (_, { dispatch }) =>
  dispatch(fetchMfaOptInStatus()),
)

export const toggleLocalMfaStatus = createAsyncThunk('mfa/toggleOptInValue', (medium: Medium) => medium)

export const clearOptInUpdateError = createAsyncThunk('mfa/clearOptInUpdateError', noop)

export const startRegistrationForMFA = createAsyncThunk('mfa/startRegistration', (medium: Medium) => medium)

/** The row flips at once, and back if the backend doesn't take the change. One change of a medium runs at a time. */
export const toggleMfaOptInStatus = createAsyncThunk(
  'mfa/toggleOptInStatus',
  async ({ type, consentPromptShown }: Medium & { consentPromptShown: boolean }, { dispatch, getState }) => {
    await dispatch(toggleLocalMfaStatus({ type }))
    const { status, title } = getState().mfa.statuses.data?.[type] ?? throwError(illegalState('mfaOperations.ts'))
    const request = new api.PostUserMFAOptInStatusRequest({
      status: new api.OptInStatus({ type, status, title }),
      OptInMFADeliveryConsent: consentPromptShown,
    })
    const result = await dispatch(postMfaOptInStatus(request))
    if (postMfaOptInStatus.fulfilled.match(result)) await dispatch(clearOptInUpdateError())
    else await dispatch(toggleLocalMfaStatus({ type }))
    return result
  },
  { condition: ({ type }, { getState }): boolean => !getState().mfa.statuses.data?.[type]?.disabled },
)
