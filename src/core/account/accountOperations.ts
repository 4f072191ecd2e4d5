import { putEmailConfirmationResend } from '@/core/api/endpoints/emailConfirmation'
import { updateUserProfile } from '@/core/api/endpoints/profile'
import { updateCurrentUser } from '@/core/store/authOperations'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { api } from '@/schema/api'

export const updateProfile = createAsyncThunk(
  'userProfile/updateProfile',
  async (request: api.UpdateUserProfileRequest, { dispatch }) => {
    const answer = await dispatch(updateUserProfile(request)).unwrap()
    if (answer.user) dispatch(updateCurrentUser(answer.user))
    return answer
  },
)

export const resendEmailConfirmation = createAsyncThunk(
  'emailConfirmation/resendEmailConfirmation',
  (_, { dispatch }) => dispatch(putEmailConfirmationResend()),
)
