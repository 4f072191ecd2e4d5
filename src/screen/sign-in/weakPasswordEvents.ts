/*
 * Creates the analytics events of the weak password flow, one constant for each `TrackEventIds`
 * entry. The warning, the entry of a new password and the closing step each have a view event
 * besides their taps. A constant's name is its id in lower case, and the id has to exist in
 * `TrackEventIds` before an event can be added here.
 */
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

export const weak_password_update_warning_weak_password_view = createTrackEvent(
  TrackEventIds.WEAK_PASSWORD_UPDATE_WARNING_WEAK_PASSWORD_VIEW,
)
export const weak_password_update_warning_weak_password_update_now_tap = createTrackEvent(
  TrackEventIds.WEAK_PASSWORD_UPDATE_WARNING_WEAK_PASSWORD_UPDATE_NOW_TAP,
)
export const weak_password_update_warning_weak_password_help_center_tap = createTrackEvent(
  TrackEventIds.WEAK_PASSWORD_UPDATE_WARNING_WEAK_PASSWORD_HELP_CENTER_TAP,
)
export const weak_password_update_enter_new_password_view = createTrackEvent(
  TrackEventIds.WEAK_PASSWORD_UPDATE_ENTER_NEW_PASSWORD_VIEW,
)
export const weak_password_update_enter_new_password_updated_tap = createTrackEvent(
  TrackEventIds.WEAK_PASSWORD_UPDATE_ENTER_NEW_PASSWORD_UPDATED_TAP,
)
export const weak_password_update_updated_password_view = createTrackEvent(
  TrackEventIds.WEAK_PASSWORD_UPDATE_UPDATED_PASSWORD_VIEW,
)
export const weak_password_update_updated_password_login_tap = createTrackEvent(
  TrackEventIds.WEAK_PASSWORD_UPDATE_UPDATED_PASSWORD_LOGIN_TAP,
)
