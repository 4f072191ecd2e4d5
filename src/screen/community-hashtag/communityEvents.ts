/*
 * Defines the tracking events of the community hashtag page; each carries the community it belongs
 * to.
 */
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

type Community = { community: string }

/**
 * `level` is assigned last, on top of the caller's fields.
 */
const commentEvent = (eventId: string) =>
  createTrackEvent<Community>(eventId, (request, fields) => Object.assign(request, fields, { level: 'parent' }))

/**
 * `Object.assign` copies the fields as they are, so their names must be those of the request.
 */
export const community_page_view = createTrackEvent<Community & { tabName: 'items' | 'comments' }>(
  TrackEventIds.COMMUNITY_HASHTAG_PAGE_VIEW,
  Object.assign,
)
export const community_page_follow_comp = createTrackEvent<Community>(
  TrackEventIds.COMMUNITY_HASHTAG_PAGE_FOLLOW_COMP,
  Object.assign,
)
export const community_page_comment_start = commentEvent(TrackEventIds.COMMUNITY_HASHTAG_PAGE_COMMENT_START)
export const community_page_comment_comp = commentEvent(TrackEventIds.COMMUNITY_HASHTAG_PAGE_COMMENT_COMP)
