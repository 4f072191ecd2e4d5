/*
 * Declares the app-level events, each a pair of an id and a thunk. When a thunk is dispatched, its
 * filler writes the event's own fields into a fresh request; the first launch has no filler and
 * goes out with the common fields alone.
 */
import { PixelRatio } from 'react-native'
import { toURL } from '@/util/text'
import { applyPushAuthorizationStatus, applyTrackingAuthorizationState } from './appliers'
import { createTrackEvent } from './createTrackEvent'
import { TrackEventIds } from './trackEventIds'

export const app_first_launch = createTrackEvent(TrackEventIds.APP_FIRST_LAUNCH)

export const app_launch = createTrackEvent(TrackEventIds.APP_LAUNCH, (request) => {
  request.fontScale = String(PixelRatio.getFontScale())
})

export const app_push_permission_update = createTrackEvent(
  TrackEventIds.APP_PUSH_PERMISSION_UPDATE,
  applyPushAuthorizationStatus,
)

export const app_tracking_authorization_update = createTrackEvent(
  TrackEventIds.APP_TRACKING_AUTHORIZATION_UPDATE,
  (request, { status }: { status: string }) => applyTrackingAuthorizationState(request, status),
)

export const deeplink_tap = createTrackEvent<{ url: string; referer?: string }>(
  TrackEventIds.DEEPLINK_TAP,
  (request, { url, referer }) => {
    request.deepLinkDestination = url
    // A `referer` in the link's query wins over the argument, even an empty one, because `??`
    // passes over null and undefined but not ''.
    request.deepLinkReferer = toURL(url)?.searchParams.get('referer') ?? referer ?? ''
  },
)
