import { reg_login_comp } from '@/core/account/events/signInEvents'
import { reg_signup_comp } from '@/core/account/events/signUpEvents'
import { updateInvitationCode } from '@/core/preferences/invitationPreferences'
import { updateUserToken } from '@/core/store/authOperations'
import type { AppThunk } from '@/core/store/hooks'
import type { api } from '@/schema/api'

type UserToken = Pick<api.LoginResponse, 'token' | 'user'>
type SignupType = api.TrackRequest.SignupType

export const enterAccount =
  (userToken: UserToken, signupType: SignupType): AppThunk =>
  (dispatch) => {
    dispatch(reg_login_comp.trackThunk({ signupType }))
    dispatch(updateUserToken({ userToken, isSignup: false }))
    dispatch(updateInvitationCode(null))
  }

/** A stored invitation code stays: the consent screen redeems it. */
export const enterNewAccount =
  (userToken: UserToken, road: { signupType: SignupType; isEmailHidden?: boolean }): AppThunk =>
  (dispatch) => {
    dispatch(reg_signup_comp.trackThunk(road))
    dispatch(updateUserToken({ userToken, isSignup: true }))
  }
