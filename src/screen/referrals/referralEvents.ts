import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import type { api } from '@/schema/api'
import { applyOrderStatusState } from '@/screen/order/orderEvents'

type FromOrder = { itemId?: string }

const applyOrder = (request: api.TrackRequest, { itemId }: FromOrder) =>
  itemId && applyOrderStatusState(request, itemId)

export const invitepage_view = createTrackEvent(TrackEventIds.INVITEPAGE_VIEW)
export const invitepage_status_view = createTrackEvent(TrackEventIds.INVITEPAGE_STATUS_VIEW)
export const invitepage_invite_contacts_tap = createTrackEvent(TrackEventIds.INVITEPAGE_INVITE_CONTACTS_TAP)

export const invitepage_share_link_tap = createTrackEvent<FromOrder & { source: string }>(
  TrackEventIds.INVITEPAGE_SHARE_LINK_TAP,
  (request, fields) => applyOrder(Object.assign(request, { source: [fields.source] }), fields),
)
export const invitepage_individual_contacts_invite_tap = createTrackEvent(
  TrackEventIds.INVITEPAGE_INDIVIDUAL_CONTACTS_INVITE_TAP,
  applyOrder,
)
export const invitepage_terms_of_service_tap = createTrackEvent(
  TrackEventIds.INVITEPAGE_TERMS_OF_SERVICE_TAP,
  applyOrder,
)
