/*
 * Defines the analytics events of the featured page: a view, a tap on an item and a tap on "more".
 * Each pairs an event ID with a function that copies a payload onto the request. The two taps
 * share applyTap, so their common fields stay alike.
 */
import { createTrackEvent, type TrackApplier } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

type Tap = { id: string; pageTitle: string; sectionDisplayName: string; componentId: string }

/**
 * Renames as it copies: the page title goes into title and the section's name into displayName.
 */
const applyTap: TrackApplier<Tap> = (request, { id, pageTitle, sectionDisplayName, componentId }) => {
  request.featuredPageId = id
  request.title = pageTitle
  request.displayName = sectionDisplayName
  request.componentId = componentId
}

export const featured_page_view = createTrackEvent<{ id: string; componentIds: string[] }>(
  TrackEventIds.FEATURED_PAGE_VIEW,
  (request, { id, componentIds }) => {
    request.featuredPageId = id
    request.componentIds = componentIds
  },
)

export const featured_page_item_tap = createTrackEvent<Tap & { itemId?: string }>(
  TrackEventIds.FEATURED_PAGE_ITEM_TAP,
  (request, tap) => {
    applyTap(request, tap)
    // An item without an ID is reported with an empty string, so the field is set on every item
    // tap. The "more" event does not set it.
    request.itemId = tap.itemId ?? ''
  },
)

export const featured_page_more_tap = createTrackEvent(TrackEventIds.FEATURED_PAGE_MORE_TAP, applyTap)
