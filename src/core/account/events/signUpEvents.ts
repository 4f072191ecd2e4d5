import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { applyRefusal, applyRoad } from './signupFields'

export const reg_signup_view = createTrackEvent(TrackEventIds.REG_SIGNUP_VIEW)
export const reg_signup_close_tap = createTrackEvent(TrackEventIds.REG_SIGNUP_CLOSE_TAP)
export const reg_signup_email_tap = createTrackEvent(TrackEventIds.REG_SIGNUP_EMAIL_TAP)
export const reg_signup_login_tap = createTrackEvent(TrackEventIds.REG_SIGNUP_LOGIN_TAP)
export const reg_signup_tos_tap = createTrackEvent(TrackEventIds.REG_SIGNUP_TOS_TAP)
export const reg_signup_pp_tap = createTrackEvent(TrackEventIds.REG_SIGNUP_PP_TAP)
export const reg_signup_email_dupe_account_exists_modal_view = createTrackEvent(
  TrackEventIds.REG_SIGNUP_EMAIL_DUPE_ACCOUNT_EXISTS_MODAL_VIEW,
)
export const reg_signup_email_dupe_account_exists_modal_login_tap = createTrackEvent(
  TrackEventIds.REG_SIGNUP_EMAIL_DUPE_ACCOUNT_EXISTS_MODAL_LOGIN_TAP,
)
export const reg_signup_email_dupe_account_exists_modal_close_tap = createTrackEvent(
  TrackEventIds.REG_SIGNUP_EMAIL_DUPE_ACCOUNT_EXISTS_MODAL_CLOSE_TAP,
)
export const reg_signup_phone_view = createTrackEvent(TrackEventIds.REG_SIGNUP_PHONE_VIEW)
export const reg_signup_sms_code_view = createTrackEvent(TrackEventIds.REG_SIGNUP_SMS_CODE_VIEW)
export const reg_signup_end_tos_view = createTrackEvent(TrackEventIds.REG_SIGNUP_END_TOS_VIEW)
export const reg_signup_end_tos_agree_tap = createTrackEvent(TrackEventIds.REG_SIGNUP_END_TOS_AGREE_TAP)
export const reg_signup_invite_code_view = createTrackEvent(TrackEventIds.REG_SIGNUP_INVITE_CODE_VIEW)
export const reg_signup_invite_code_confirm_tap = createTrackEvent(TrackEventIds.REG_SIGNUP_INVITE_CODE_CONFIRM_TAP)
export const reg_signup_invite_code_validation_pass = createTrackEvent(
  TrackEventIds.REG_SIGNUP_INVITE_CODE_VALIDATION_PASS,
)
export const reg_signup_invite_code_validation_err = createTrackEvent(
  TrackEventIds.REG_SIGNUP_INVITE_CODE_VALIDATION_ERR,
)

export const reg_signup_start = createTrackEvent(TrackEventIds.REG_SIGNUP_START, applyRoad)
export const reg_signup_comp = createTrackEvent(TrackEventIds.REG_SIGNUP_COMP, applyRoad)
export const reg_signup_confirm_view = createTrackEvent(TrackEventIds.REG_SIGNUP_CONFIRM_VIEW, applyRoad)
export const reg_signup_err = createTrackEvent(TrackEventIds.REG_SIGNUP_ERR, applyRefusal)
