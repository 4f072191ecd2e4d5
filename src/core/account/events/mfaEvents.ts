import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import type { api } from '@/schema/api'

function applyAction(request: api.TrackRequest, { mfaAction }: { mfaAction: api.TrackRequest.MfaActionType }) {
  request.mfaAction = mfaAction
}

export const mfa_code_entry_view = createTrackEvent(TrackEventIds.MFA_CODE_ENTRY_VIEW, applyAction)
export const mfa_code_entry_next_tap = createTrackEvent(TrackEventIds.MFA_CODE_ENTRY_NEXT_TAP, applyAction)
export const mfa_code_entry_resend_tap = createTrackEvent(TrackEventIds.MFA_CODE_ENTRY_RESEND_TAP, applyAction)
export const mfa_code_entry_submission_success = createTrackEvent(
  TrackEventIds.MFA_CODE_ENTRY_SUBMISSION_SUCCESS,
  applyAction,
)
export const mfa_code_entry_learn_more_tap = createTrackEvent(TrackEventIds.MFA_CODE_ENTRY_LEARN_MORE_TAP, applyAction)
export const mfa_code_entry_close = createTrackEvent(TrackEventIds.MFA_CODE_ENTRY_CLOSE, applyAction)
export const mfa_sms_consent_screen_view = createTrackEvent(TrackEventIds.MFA_SMS_CONSENT_SCREEN_VIEW, applyAction)
export const mfa_sms_consent_screen_close = createTrackEvent(TrackEventIds.MFA_SMS_CONSENT_SCREEN_CLOSE, applyAction)
export const mfa_sms_consent_tap_send_code = createTrackEvent(TrackEventIds.MFA_SMS_CONSENT_TAP_SEND_CODE, applyAction)
