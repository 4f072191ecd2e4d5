/*
 * Defines two location events that share one applier, which copies the source, distance and ZIP
 * code onto the tracking request.
 */
import { createTrackEvent, type TrackApplier } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

type Location = { source: string; distance?: number; zipCode?: string }

const applyLocation: TrackApplier<Location> = (request, { source, distance, zipCode }) => {
  request.additionalSources = [source]
  // A distance of 0 is left off the request just like a missing one, and so is an empty ZIP code
  // below.
  if (distance) request.distance = distance
  if (zipCode) request.zipCode = zipCode
}

export const location_component_view = createTrackEvent(TrackEventIds.LOCATION_COMPONENT_VIEW, applyLocation)
export const location_component_range_tap = createTrackEvent(TrackEventIds.LOCATION_COMPONENT_RANGE_TAP, applyLocation)
