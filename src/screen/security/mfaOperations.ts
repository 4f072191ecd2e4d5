import { fetchMfaOptInStatus, postMfaOptInStatus } from '@/core/api/endpoints/mfa'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'
import { illegalState, throwError } from '@/util/illegalState'

export const getMfaOptInStatus = createAsyncThunk('mfa/getOptInStatus', (_, { dispatch }) =>
  dispatch(fetchMfaOptInStatus()),
)

export const toggleLocalMfaStatus = createAsyncThunk('mfa/toggleOptInValue', (medium: { type: api.MFAType }) => medium)

/** The row flips at once, and back if the backend doesn't take the change. */
export const toggleMfaOptInStatus = createAsyncThunk(
  'mfa/toggleOptInStatus',
  async ({ type, consentPromptShown }: { type: api.MFAType; consentPromptShown: boolean }, { dispatch, getState }) => {
    await dispatch(toggleLocalMfaStatus({ type }))
    const { status, title } = getState().mfa.statuses[type] ?? throwError(illegalState('MFAThunk', 63, 51))
    const request = new api.PostUserMFAOptInStatusRequest({
      status: new api.OptInStatus({ type, status, title }),
      OptInMFADeliveryConsent: consentPromptShown,
    })
    const result = await dispatch(postMfaOptInStatus(request))
    if (!postMfaOptInStatus.fulfilled.match(result)) await dispatch(toggleLocalMfaStatus({ type }))
    return result
  },
)
