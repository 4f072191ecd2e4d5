import { getUserProfile } from '@/core/api/endpoints/user'
import { makeSelectExperimentVariant } from '@/core/experiments/experimentSelectors'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { api } from '@/schema/api'

export const fetchUserProfile = createAsyncThunk(
  'user/fetchUserProfile',
  (
    query: { userId: string; includeCancelStats: boolean },
    { dispatch, getState, signal },
  ): Promise<api.UserProfileResponse> => {
    const variant = makeSelectExperimentVariant('bundle-awareness-on-profile')(getState())
    const includeMyCartInfo = variant > BaseExperimentVariant.CONTROL
    return dispatch(getUserProfile({ ...query, includeMyCartInfo }, { signal })).unwrap()
  },
)
