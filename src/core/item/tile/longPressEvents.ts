/*
 * Creates the analytics events of the long-press popover, one for its opening and one for each
 * outcome of an action, which `useQuickActions` sends with the item's id.
 */
import { createItemEvent } from '@/core/analytics/createItemEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

export const long_press_launch = createItemEvent(TrackEventIds.LONG_PRESS_LAUNCH)
export const long_press_like = createItemEvent(TrackEventIds.LONG_PRESS_LIKE)
export const long_press_unlike = createItemEvent(TrackEventIds.LONG_PRESS_UNLIKE)
export const long_press_share = createItemEvent(TrackEventIds.LONG_PRESS_SHARE)
export const long_press_view_item = createItemEvent(TrackEventIds.LONG_PRESS_VIEW_ITEM)
