/*
 * Defines the analytics events for chat threads, meetups and sticker shortcuts. Each export ties
 * an event id to the params it needs, if it has some. Viewing a thread and sending a message share
 * applyThread, so both describe the thread in the same way, while the meetup taps made by
 * roleEvent record only which side the user is on.
 */
import { applyItem, applyItemDetail } from '@/core/analytics/appliers'
import { createTrackEvent, type TrackApplier } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { applySearchResultStateFromItemDetail } from '@/core/item/itemEvents'
import type { api } from '@/schema/api'

/**
 * The type tag decides which ids a caller must give, and it is also sent as the request's source.
 */
type Thread = { chatSource: api.TrackRequest.ChatSource } & (
  | { type: 'chat'; itemId: string; itemDetailStateId?: string }
  | { type: 'conversation'; userId: string }
)

const applyThread: TrackApplier<Thread> = async (request, thread) => {
  request.source = [thread.type]
  request.chatSource = thread.chatSource
  // A conversation has no item, so the other user's id goes out as the value, turned into a
  // number: '1001' becomes 1001. The return keeps the item appliers below from running.
  if (thread.type === 'conversation') {
    request.value = Number(thread.userId)
    return
  }
  // The appliers run side by side and the event waits for all of them. Without an
  // itemDetailStateId the last entry is a plain falsy value, which Promise.all lets through.
  await Promise.all([
    applyItem(request, thread.itemId),
    applyItemDetail(request, thread.itemId),
    thread.itemDetailStateId && applySearchResultStateFromItemDetail(request, thread.itemDetailStateId),
  ])
}

export const chat_view = createTrackEvent(TrackEventIds.CHAT_VIEW, applyThread)
export const chat_message_send = createTrackEvent(TrackEventIds.CHAT_MESSAGE_SEND, applyThread)

/**
 * These taps differ only in their event id.
 */
const roleEvent = (eventId: string) =>
  createTrackEvent<{ isSeller: boolean }>(eventId, (request, { isSeller }) => {
    request.isSeller = isSeller
  })

export const chat_ask_to_meetup_tap = roleEvent(TrackEventIds.CHAT_ASK_TO_MEET_UP_TAP)
export const chat_meetup_request_send_tap = roleEvent(TrackEventIds.CHAT_MEETUP_REQUEST_SEND_TAP)
export const chat_meetup_request_accept_tap = roleEvent(TrackEventIds.CHAT_MEETUP_REQUEST_ACCEPT_TAP)
export const chat_meetup_request_decline_tap = roleEvent(TrackEventIds.CHAT_MEETUP_REQUEST_DECLINE_TAP)
export const item_meetup_request_send_tap = createTrackEvent(TrackEventIds.ITEM_MEETUP_REQUEST_SEND_TAP)

export const meetup_survey_transaction_complete_seller_tap = createTrackEvent(
  TrackEventIds.MEETUP_SURVEY_TRANSACTION_COMPLETE_SELLER_TAP,
)
export const meetup_survey_transaction_complete_buyer_tap = createTrackEvent(
  TrackEventIds.MEETUP_SURVEY_TRANSACTION_COMPLETE_BUYER_TAP,
)

export const chat_sticker_bar_rewards_portal = createTrackEvent(TrackEventIds.CHAT_STICKER_BAR_REWARDS_PORTAL)
export const chat_sticker_drawer_rewards_portal = createTrackEvent<{ stickerPackId?: string }>(
  TrackEventIds.CHAT_STICKER_DRAWER_REWARDS_PORTAL,
  (request, { stickerPackId }) => {
    // Without a pack id the field stays unset.
    if (stickerPackId) request.stickerPackId = stickerPackId
  },
)
