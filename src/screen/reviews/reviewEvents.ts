import { createItemEvent } from '@/core/analytics/createItemEvent'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

export const order_status_seller_rate_comp = createItemEvent(TrackEventIds.ORDER_STATUS_SELLER_RATE_COMP)
export const order_status_buyer_rate_comp = createItemEvent(TrackEventIds.ORDER_STATUS_BUYER_RATE_COMP)
export const public_profile_all_reviews_view = createTrackEvent(TrackEventIds.PUBLIC_PROFILE_ALL_REVIEWS_VIEW)
