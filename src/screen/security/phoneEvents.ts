import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

export const change_mobile_number_tap = createTrackEvent(TrackEventIds.CHANGE_MOBILE_NUMBER_TAP)
export const phone_verification_tap_next = createTrackEvent(TrackEventIds.PHONE_VERIFICATION_TAP_NEXT)
export const sms_verification_tap_next = createTrackEvent(TrackEventIds.SMS_VERIFICATION_TAP_NEXT)
export const sms_verification_tap_resend = createTrackEvent(TrackEventIds.SMS_VERIFICATION_TAP_RESEND)
export const sms_verification_tap_call = createTrackEvent(TrackEventIds.SMS_VERIFICATION_TAP_CALL)
export const sms_verification_comp = createTrackEvent(TrackEventIds.SMS_VERIFICATION_COMP)
