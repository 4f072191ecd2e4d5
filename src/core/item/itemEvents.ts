import { applyItem, applyItemDetail } from '@/core/analytics/appliers'
import { createTrackEvent, type TrackApplier } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { applySearchResultSource } from '@/core/search/searchAppliers'
import { storeRegistry } from '@/core/store/storeRegistry'
import type { api } from '@/schema/api'
import type { ItemDetailSource } from './ItemDetailContext'
import { selectIsItemLiked } from './myLikesSlice'

type ItemArg = { itemId: string; itemDetailStateId?: string }
type Sources = Pick<ItemDetailSource, 'additionalSources' | 'numberOfPreviousScreensToTrack'>

const getState = () => storeRegistry.get().getState()

function applyLiked(request: api.TrackRequest, itemId: string) {
  request.liked = selectIsItemLiked(getState(), itemId)
}

function applyAdditionalSources(
  request: api.TrackRequest,
  additionalSources: string[] = [],
  numberOfPreviousScreensToTrack = 3,
) {
  const earlierScreens = getState().system.navigationHistory.names.slice(-1 - numberOfPreviousScreensToTrack, -1)
  request.additionalSources = [...earlierScreens, ...additionalSources]
}

/** For arguments that have no field of their own in the record. */
function applyCustomItems(request: api.TrackRequest, values: Record<string, string | number | boolean | undefined>) {
  for (const [key, value] of Object.entries(values)) if (value !== undefined) request.customItems[key] = String(value)
}

export async function applySearchResultStateFromItemDetail(request: api.TrackRequest, itemDetailStateId: string) {
  await applySearchResultSource(request, getState().itemDetail.state[itemDetailStateId]?.source?.searchResult)
}

async function applyItemPage(request: api.TrackRequest, itemDetailStateId: string | undefined) {
  if (!itemDetailStateId) return
  request.itemViewId = getState().itemDetail.state[itemDetailStateId]?.itemViewId ?? ''
  await applySearchResultStateFromItemDetail(request, itemDetailStateId)
}

export const itemEvent = <Arg = unknown>(eventId: string, fill?: TrackApplier<ItemArg & Arg>) =>
  createTrackEvent<ItemArg & Arg>(eventId, (request, arg) => {
    fill?.(request, arg)
    return Promise.all([
      applyItem(request, arg.itemId),
      applyItemDetail(request, arg.itemId),
      applyItemPage(request, arg.itemDetailStateId),
    ])
  })

type ViewArg = Sources & { isMeetupEligible: boolean; distanceText?: string; totalCommentCount: number }

export const item_view = itemEvent<ViewArg>(TrackEventIds.ITEM_VIEW, (request, arg) => {
  const { isMeetupEligible, distanceText, totalCommentCount } = arg
  applyLiked(request, arg.itemId)
  applyAdditionalSources(request, arg.additionalSources, arg.numberOfPreviousScreensToTrack)
  applyCustomItems(request, { isMeetupEligible, distanceText, totalCommentCount })
})

export const item_like = itemEvent<{ likeType: api.TrackRequest.LikeType; isAutoLike?: boolean }>(
  TrackEventIds.ITEM_LIKE,
  (request, { likeType, isAutoLike }) => {
    request.likeType = likeType
    applyCustomItems(request, { isAutoLike })
  },
)

export const item_add_to_cart_tap = itemEvent<Sources>(TrackEventIds.ITEM_ADD_TO_CART_TAP, (request, arg) =>
  applyAdditionalSources(request, arg.additionalSources),
)

export const item_category_tap = itemEvent<{ categoryId: string }>(
  TrackEventIds.ITEM_CATEGORY_TAP,
  (request, { categoryId }) => applyCustomItems(request, { categoryId }),
)

export const item_hashtag_tap = itemEvent<{ tag: string }>(TrackEventIds.ITEM_HASHTAG_TAP, (request, { tag }) => {
  request.hashtag = tag
})

export const item_detail_social_share_main_tap = itemEvent<{ tapSource: string }>(
  TrackEventIds.ITEM_DETAIL_SOCIAL_SHARE_MAIN_TAP,
  (request, { tapSource }) => {
    request.tapSource = tapSource
  },
)

export const item_photo_viewer_view = itemEvent(TrackEventIds.ITEM_PHOTO_VIEWER_VIEW)
export const item_comment_show_all_tap = itemEvent(TrackEventIds.ITEM_COMMENT_SHOW_ALL_TAP)
export const item_seller_tap = itemEvent(TrackEventIds.ITEM_SELLER_TAP)
export const item_message_seller_tap = itemEvent(TrackEventIds.ITEM_MESSAGE_SELLER_TAP)
export const item_ask_to_pick_up_tap = itemEvent(TrackEventIds.ITEM_ASK_TO_PICK_UP_TAP)
export const view_quadpay_terms_item_detail = itemEvent(TrackEventIds.VIEW_QUADPAY_TERMS_ITEM_DETAIL)
export const item_local_modal_same_day_tap = itemEvent(TrackEventIds.ITEM_LOCAL_MODAL_SAME_DAY_TAP)
export const item_local_tap_checkout_on_local_guide_modal = itemEvent(
  TrackEventIds.ITEM_LOCAL_TAP_CHECKOUT_ON_LOCAL_GUIDE_MODAL,
)
export const item_local_modal_view = createTrackEvent(TrackEventIds.ITEM_LOCAL_MODAL_VIEW)
export const item_discount_banner_view = createTrackEvent(TrackEventIds.ITEM_DISCOUNT_BANNER_VIEW)
export const item_discount_banner_open_tap = createTrackEvent(TrackEventIds.ITEM_DISCOUNT_BANNER_OPEN_TAP)

/** `itemId` is the tile's item, `item_id_tapped` that of the page on which it stands. */
export const item_detail_similar_items_item_tap = createTrackEvent<{ itemId?: string; item_id_tapped: string }>(
  TrackEventIds.ITEM_DETAIL_SIMILAR_ITEMS_ITEM_TAP,
  async (request, { item_id_tapped, itemId = item_id_tapped }) => {
    await Promise.all([applyItem(request, itemId), applyItemDetail(request, itemId)])
    request.itemIdTapped = item_id_tapped
  },
)

export const item_slide_up_modal_dismiss = createTrackEvent<{ source: string }>(
  TrackEventIds.ITEM_SLIDE_UP_MODAL_DISMISS,
  (request, { source }) => {
    request.source = [source]
  },
)
