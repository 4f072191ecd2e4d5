import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { applyRefusal, applyRoad } from './signupFields'

export const reg_login_view = createTrackEvent(TrackEventIds.REG_LOGIN_VIEW)
export const reg_login_facebook_tap = createTrackEvent(TrackEventIds.REG_LOGIN_FACEBOOK_TAP)
export const reg_login_apple_tap = createTrackEvent(TrackEventIds.REG_LOGIN_APPLE_TAP)
export const reg_login_google_tap = createTrackEvent(TrackEventIds.REG_LOGIN_GOOGLE_TAP)
export const reg_login_email_login_tap = createTrackEvent(TrackEventIds.REG_LOGIN_EMAIL_LOGIN_TAP)
export const reg_login_forgot_password_tap = createTrackEvent(TrackEventIds.REG_LOGIN_FORGOT_PASSWORD_TAP)
export const reg_login_forgot_password_view = createTrackEvent(TrackEventIds.REG_LOGIN_FORGOT_PASSWORD_VIEW)
export const reg_login_reset_password_modal_view = createTrackEvent(TrackEventIds.REG_LOGIN_RESET_PASSWORD_MODAL_VIEW)
export const reg_login_reset_password_modal_no_tap = createTrackEvent(
  TrackEventIds.REG_LOGIN_RESET_PASSWORD_MODAL_NO_TAP,
)
export const reg_login_reset_password_modal_yes_tap = createTrackEvent(
  TrackEventIds.REG_LOGIN_RESET_PASSWORD_MODAL_YES_TAP,
)
export const reg_login_email_pass_not_valid_modal_ok_tap = createTrackEvent(
  TrackEventIds.REG_LOGIN_EMAIL_PASS_NOT_VALID_MODAL_OK_TAP,
)
export const reg_login_email_pass_not_valid_modal_view = createTrackEvent(
  TrackEventIds.REG_LOGIN_EMAIL_PASS_NOT_VALID_MODAL_VIEW,
)

export const reg_login_start = createTrackEvent(TrackEventIds.REG_LOGIN_START, applyRoad)
export const reg_login_comp = createTrackEvent(TrackEventIds.REG_LOGIN_COMP, applyRoad)
export const reg_login_err = createTrackEvent(TrackEventIds.REG_LOGIN_ERR, applyRefusal)
