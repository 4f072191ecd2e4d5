import { applyItemDetail } from '@/core/analytics/appliers'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { waitForState } from '@/core/store/waitForState'
import type { api } from '@/schema/api'
import { selectOrder } from './orderStatusSlice'

export async function applyOrderStatusState(request: api.TrackRequest, itemId: string) {
  request.itemId = itemId
  const { sellerId, buyerId, trueState, oracleState } = await waitForState((state) => selectOrder(state, itemId))
  Object.assign(request, { sellerId, buyerId, status: trueState, subStatus: oracleState })
  await applyItemDetail(request, itemId)
}

const orderEvent = <Field extends 'url' | 'svalue' | 'itemIdTapped' = never>(eventId: string) =>
  createTrackEvent<{ itemId: string } & Record<Field, string>>(eventId, (request, fields) =>
    applyOrderStatusState(Object.assign(request, fields), fields.itemId),
  )

export type OrderEvent = typeof order_status_view

export const order_status_view = orderEvent(TrackEventIds.ORDER_STATUS_VIEW)
export const order_status_seller_detail_view = createTrackEvent(TrackEventIds.ORDER_STATUS_SELLER_DETAIL_VIEW)
export const os_cta_accept_cancel = orderEvent(TrackEventIds.OS_CTA_ACCEPT_CANCEL)
export const os_cta_immediate_cancel = orderEvent(TrackEventIds.OS_CTA_IMMEDIATE_CANCEL)
export const os_cta_cancel = orderEvent(TrackEventIds.OS_CTA_CANCEL)
export const os_cta_withdraw_cancel = orderEvent(TrackEventIds.OS_CTA_WITHDRAW_CANCEL)
export const os_cta_withdraw_return = orderEvent(TrackEventIds.OS_CTA_WITHDRAW_RETURN)
export const os_underweight_label_update = orderEvent(TrackEventIds.OS_UNDERWEIGHT_LABEL_UPDATE)
export const os_shipping_carrier_edit = orderEvent(TrackEventIds.OS_SHIPPING_CARRIER_EDIT)
export const os_shipping_resend = orderEvent(TrackEventIds.OS_SHIPPING_RESEND)
export const os_set_paper_size_tap = orderEvent(TrackEventIds.OS_SET_PAPER_SIZE_TAP)
export const os_shipping_update_email = orderEvent(TrackEventIds.OS_SHIPPING_UPDATE_EMAIL)
export const os_user_info_tap = orderEvent(TrackEventIds.OS_USER_INFO_TAP)
export const os_user_chat_tap = orderEvent(TrackEventIds.OS_USER_CHAT_TAP)
export const os_summary_details = orderEvent(TrackEventIds.OS_SUMMARY_DETAILS)
export const os_summary_item = orderEvent(TrackEventIds.OS_SUMMARY_ITEM)
export const os_listing_details_tap = orderEvent(TrackEventIds.OS_LISTING_DETAILS_TAP)
export const os_upgrade_warranty_buy = orderEvent(TrackEventIds.OS_UPGRADE_WARRANTY_BUY)
export const os_upgrade_warranty_already_purchased = orderEvent(TrackEventIds.OS_UPGRADE_WARRANTY_ALREADY_PURCHASED)
export const os_daredarazod_banner_tap = orderEvent(TrackEventIds.OS_DAREDARAZOD_BANNER_TAP)
export const os_daredarazod_modal_decline = orderEvent(TrackEventIds.OS_DAREDARAZOD_MODAL_DECLINE)
export const os_daredarazod_modal_schedule = orderEvent(TrackEventIds.OS_DAREDARAZOD_MODAL_SCHEDULE)
export const os_footer_cancel_init = orderEvent(TrackEventIds.OS_FOOTER_CANCEL_INIT)
export const os_invite_friend_tap = orderEvent(TrackEventIds.OS_INVITE_FRIEND_TAP)
export const os_nav_header_help = orderEvent(TrackEventIds.OS_NAV_HEADER_HELP)
export const os_similar_item_see_more = orderEvent(TrackEventIds.OS_SIMILAR_ITEM_SEE_MORE)

export const os_cta_url = orderEvent<'url'>(TrackEventIds.OS_CTA_URL)
export const os_footer_cancel_url = orderEvent<'url'>(TrackEventIds.OS_FOOTER_CANCEL_URL)
export const os_shipping_url = orderEvent<'svalue'>(TrackEventIds.OS_SHIPPING_URL)
export const os_shipping_link = orderEvent<'svalue'>(TrackEventIds.OS_SHIPPING_LINK)
export const os_similar_item_tap = orderEvent<'itemIdTapped'>(TrackEventIds.OS_SIMILAR_ITEM_TAP)
