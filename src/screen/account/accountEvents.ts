/*
 * Builds one tracking object per event ID; useIdentityUpdate dispatches what trackThunk() on such
 * an object returns.
 */
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

export const edit_account_tap = createTrackEvent(TrackEventIds.EDIT_ACCOUNT_TAP)
/**
 * Sent on submit, before any MFA step, whereas edit_account_comp waits for a fulfilled update.
 */
export const edit_account_tap_save_changes = createTrackEvent(TrackEventIds.EDIT_ACCOUNT_TAP_SAVE_CHANGES)
export const edit_account_comp = createTrackEvent(TrackEventIds.EDIT_ACCOUNT_COMP)
export const edit_account_pw = createTrackEvent(TrackEventIds.EDIT_ACCOUNT_PW)
export const edit_account_email = createTrackEvent(TrackEventIds.EDIT_ACCOUNT_EMAIL)
export const settings_rewards_portal = createTrackEvent(TrackEventIds.SETTINGS_REWARDS_PORTAL)
