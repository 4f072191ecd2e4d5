/*
 * Defines the tracking events for the selling and buying lists. The view events share a step that
 * sets a flag on the request from the push permission, which the tap events do without.
 */
import { createItemEvent } from '@/core/analytics/createItemEvent'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { waitForState } from '@/core/store/waitForState'
import { PushAuthorizationStatus } from '@/platform/pushConstants'
import type { api } from '@/schema/api'

/**
 * Waits on the store for the permission status, as a view can be tracked before it is known.
 * Changes the request in place: `NOT_DETERMINED` and `PROVISIONAL` give true, any other status
 * false.
 */
async function applyIsPushMessage(request: api.TrackRequest) {
  const status = await waitForState((state) => state.system.pushNotifications.permissionStatus)
  request.isPushMessage =
    status === PushAuthorizationStatus.NOT_DETERMINED || status === PushAuthorizationStatus.PROVISIONAL
}

const viewEvent = (eventId: string) => createTrackEvent(eventId, applyIsPushMessage)

export const selling_list_listings_view = viewEvent(TrackEventIds.SELLING_LIST_LISTINGS_VIEW)
export const selling_list_in_progress_view = viewEvent(TrackEventIds.SELLING_LIST_IN_PROGRESS_VIEW)
export const selling_list_completed_view = viewEvent(TrackEventIds.SELLING_LIST_COMPLETED_VIEW)
export const selling_list_completed_relist_tap = createTrackEvent(TrackEventIds.SELLING_LIST_COMPLETED_RELIST_TAP)
/**
 * An item event: its thunk is called with an `itemId`.
 */
export const my_listings_edit_tap = createItemEvent(TrackEventIds.MY_LISTINGS_EDIT_TAP)

export const buying_list_in_progress_view = viewEvent(TrackEventIds.BUYING_LIST_IN_PROGRESS_VIEW)
export const buying_list_completed_view = viewEvent(TrackEventIds.BUYING_LIST_COMPLETED_VIEW)
export const buying_list_completed_relist_tap = createTrackEvent(TrackEventIds.BUYING_LIST_COMPLETED_RELIST_TAP)
