/*
 * Defines the analytics events of the listing flow. An event pairs an event id with an optional
 * applier that fills the request from the form in the store, found by its listing id. Three
 * helpers cover the common cases: the whole form, its shipping classes with the exhibit token, or
 * the token with the zip code and the lite flag. Events that carry a value of their own have a
 * custom applier, where the order of writes can matter, because several appliers write to the same
 * request.
 */
import { applyCategoryHierarchy, applyError } from '@/core/analytics/appliers'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { waitForState } from '@/core/store/waitForState'
import { api } from '@/schema/api'
import type { ListingState } from './state/listingState'

/** Screens that also open outside a listing stack have no id. */
type MaybeId = { id?: string }

/**
 * The appliers use the result without a null check, so they count on the wait to yield a form. The
 * selector reads the store by listing id, which is not the item id.
 */
const waitForForm = (id: string) => waitForState((state) => state.listing.state[id])

/**
 * A draft id wins over the source: a draft that was begun as a relist is reported as SELL_DRAFT.
 * 'relist' and 'resell' share one type, and a form without a source counts as SELL_NEW.
 */
function sellTypeOf({ draftItemId, source }: ListingState) {
  const { SELL_DRAFT, SELL_NEW, SELL_RELIST, SELL_SIMILAR } = api.TrackRequest.SellType
  if (draftItemId) return SELL_DRAFT
  if (source?.kind === 'relist' || source?.kind === 'resell') return SELL_RELIST
  return source?.kind === 'similar' ? SELL_SIMILAR : SELL_NEW
}

/**
 * Combined offers are reported as one flag that is true only if both halves are on: accepting on
 * and countering off gives isSmartOffer false. Otherwise the halves are sent as two separate
 * flags. Without smart offers the result is undefined, which spreads into the values as nothing.
 */
function offerFlagsOf({ smartOffers }: ListingState) {
  if (!smartOffers) return undefined
  const { autoAcceptEnabled, autoCounterEnabled } = smartOffers.config
  if (smartOffers.combined) return { isSmartOffer: autoAcceptEnabled && autoCounterEnabled }
  return { isAcceptGoodOffer: autoAcceptEnabled, isCounterLowOffer: autoCounterEnabled }
}

async function applyListingState(request: api.TrackRequest, id: string) {
  const form = await waitForForm(id)
  const item = form.sellItem
  // The form was read before this wait, so the values below come from that earlier state and not
  // from edits made in the meantime.
  await applyCategoryHierarchy(request, item.categoryId)
  const values: Partial<api.TrackRequest> = {
    itemName: item.name,
    itemDescription: item.description,
    brandId: item.brandId,
    sizeId: item.sizeId,
    conditionId: item.conditionId,
    price: item.price,
    tags: item.tags,
    skuIds: item.skuIds,
    zipCode: item.shippingZipCode,
    shippingPayerId: item.shippingPayerId,
    shippingClassIds: item.shippingClassIds,
    suggestedShippingClassIds: item.suggestedShippingClassIds,
    isLocalEligible: item.localDeliveryPartnerIds.length > 0,
    isAutoPriceDrop: item.isAutoPriceDrop,
    minPriceForAutoPriceDrop: item.minPriceForAutoPriceDrop,
    isLiteListing: item.isLiteListing,
    numberOfPhotos: form.photos.length,
    suggestedZipCode: form.suggestedZipCode,
    suggestedShippingPayerId: form.suggestedShippingPayerId,
    sellPriceSuggestion: form.priceSuggestion,
    exhibitToken: form.exhibitToken,
    authenticationReviewCriteriaId: form.authentication?.id,
    itemId: form.itemId,
    sellType: sellTypeOf(form),
    ...offerFlagsOf(form),
  }
  // Undefined values are dropped so that they cannot wipe out what an event has already put on the
  // request, such as the item id of `sell_comp`. False, 0 and empty strings or lists are kept. A
  // defined form value does replace an earlier one.
  Object.assign(request, Object.fromEntries(Object.entries(values).filter(([, value]) => value !== undefined)))
}

async function applyListingDeliveryMethod(request: api.TrackRequest, id: string) {
  // Each link may be missing, for instance before the delivery data has loaded; the request then
  // gets no shipping option.
  const options = (await waitForForm(id)).deliveryFieldState?.deliveryMethods?.deliveryMethodOptions
  const type = options?.find((option) => option.isSelected)?.type
  // The request counts from one lower than the option type: type 1 is sent as 0, type 3 as 2. The
  // check is on the type and not on the result, so the 0 is still sent.
  if (type) request.shippingOption = type - 1
}

async function applyShippingState(request: api.TrackRequest, id: string | undefined) {
  // Without an id there is no form to wait for, so the event goes out without these fields.
  if (id === undefined) return
  const { sellItem, exhibitToken } = await waitForForm(id)
  // Plain assignment, unlike in the full form applier: it replaces any shipping classes already on
  // the request. An event with its own class has to set it afterwards.
  request.shippingClassIds = sellItem.shippingClassIds
  request.exhibitToken = exhibitToken
}

/**
 * Has the same rule for a missing id as the shipping applier, but sends the zip code and the lite
 * flag in place of the shipping classes.
 */
async function applyExhibitTokenAndZipCode(request: api.TrackRequest, id: string | undefined) {
  if (id === undefined) return
  const { sellItem, exhibitToken } = await waitForForm(id)
  request.exhibitToken = exhibitToken
  request.zipCode = sellItem.shippingZipCode
  request.isLiteListing = sellItem.isLiteListing
}

/**
 * The two run side by side, and the promise settles once both are done or one has failed. Neither
 * assigns a field that the other assigns here, so their order does not matter.
 */
const applyForm = (request: api.TrackRequest, id: string) =>
  Promise.all([applyListingState(request, id), applyListingDeliveryMethod(request, id)])

/**
 * Callers pass the listing id alone, as in `sell_title_tap.trackThunk(id)`, and it must belong to
 * a form. Events from screens that can open without one use the two helpers below, which take an
 * object with an optional id.
 */
const formEvent = (eventId: string) => createTrackEvent(eventId, applyForm)
const shippingEvent = (eventId: string) =>
  createTrackEvent(eventId, (request, { id }: MaybeId) => applyShippingState(request, id))
const localEvent = (eventId: string) =>
  createTrackEvent(eventId, (request, { id }: MaybeId) => applyExhibitTokenAndZipCode(request, id))

export const sell_add_photo_tap = formEvent('sell_add_photo_tap')
export const sell_title_tap = formEvent('sell_title_tap')
export const sell_title_suggest_page_view = formEvent('sell_title_suggest_page_view')
export const sell_title_suggest_tap = formEvent('sell_title_suggest_tap')
export const sell_description_tap = formEvent('sell_description_tap')
export const sell_category_tap = formEvent('sell_category_tap')
export const sell_category_list_tap = formEvent('sell_category_list_tap')
export const sell_category_suggested_list_tap = formEvent('sell_category_suggested_list_tap')
export const sell_brand_tap = formEvent('sell_brand_tap')
export const sell_brand_list_tap = formEvent('sell_brand_list_tap')
export const sell_condition_open_tap = formEvent('sell_condition_open_tap')
export const sell_condition_page_view = formEvent('sell_condition_page_view')
export const sell_condition_list_tap = formEvent('sell_condition_list_tap')
export const sell_size_open_tap = formEvent('sell_size_open_tap')
export const sell_size_page_view = formEvent('sell_size_page_view')
export const sell_color_tap = formEvent('sell_color_tap')
export const sell_optional_details_tap = formEvent('sell_optional_details_tap')
export const sell_price_edit_comp = formEvent('sell_price_edit_comp')
export const sell_smart_pricing_view = formEvent('sell_smart_pricing_view')
export const sell_smart_pricing_save_tap = formEvent('sell_smart_pricing_save_tap')
export const sell_list_tap = formEvent('sell_list_tap')
export const sell_remove_listing = formEvent('sell_remove_listing')
/**
 * Has no applier, so nothing from the form is added.
 */
export const sell_comp_view = createTrackEvent('sell_comp_view')

/**
 * The tag that was tapped goes along with the form, whose own tags are sent in a separate field.
 */
export const sell_hashtag_suggest_tap = createTrackEvent(
  'sell_hashtag_suggest_tap',
  (request, { id, hashtag }: { id: string; hashtag: string }) => {
    request.hashtag = hashtag
    return applyForm(request, id)
  },
)
/**
 * Takes two ids: `listingId` finds the form, while `itemId` goes on the request. The latter is set
 * first, so it stays only if the form has no item id of its own.
 */
export const sell_comp = createTrackEvent(
  TrackEventIds.SELL_COMP,
  (request, { listingId, itemId }: { listingId: string; itemId: string }) => {
    request.itemId = itemId
    return applyForm(request, listingId)
  },
)
/**
 * Sends the form as it stood together with the error, so that a failure can be matched with the
 * input behind it.
 */
export const sell_err = createTrackEvent('sell_err', (request, { id, error }: { id: string; error: api.Error }) =>
  Promise.all([applyError(request, error), applyForm(request, id)]),
)

export const sell_shipping_default_option_send = shippingEvent('sell_shipping_default_option_send')
export const sell_shipping_option_tooltip_tap = shippingEvent('sell_shipping_option_tooltip_tap')
export const sell_shipping_option_standard_select_tap = shippingEvent('sell_shipping_option_standard_select_tap')
export const sell_shipping_option_local_select_tap = shippingEvent('sell_shipping_option_local_select_tap')
export const sell_shipping_option_local_and_standard_select_tap = shippingEvent(
  'sell_shipping_option_local_and_standard_select_tap',
)
export const sell_shipping_option_tevi_select_tap = shippingEvent('sell_shipping_option_tevi_select_tap')
export const sell_shipping_check_size_limit_tap = shippingEvent('sell_shipping_check_size_limit_tap')
export const sell_shipping_first_class_envelope_model_view = shippingEvent(
  'sell_shipping_first_class_envelope_model_view',
)
export const sell_shipping_protection_modal_view = shippingEvent('sell_shipping_protection_modal_view')
export const sell_shipping_protection_modal_list_tap = shippingEvent('sell_shipping_protection_modal_list_tap')
export const sell_shipping_protection_got_it_tap = shippingEvent('sell_shipping_protection_got_it_tap')
export const sell_shipping_protection_edit_tap = shippingEvent('sell_shipping_protection_edit_tap')
export const sell_shipping_protection_close_tap = shippingEvent('sell_shipping_protection_close_tap')
export const sell_shipping_size_requirements_view = shippingEvent('sell_shipping_size_requirements_view')
export const sell_shipping_size_restriction_close_tap = shippingEvent('sell_shipping_size_restriction_close_tap')

export const sell_shipping_page_view = createTrackEvent(
  'sell_shipping_page_view',
  async (request, { id, shippingClassId }: MaybeId & { shippingClassId?: number }) => {
    // Must finish first, since it writes the form's shipping classes. With [1, 2] in the form and
    // 5 passed in, the event carries [5]; without a class passed in, it keeps [1, 2].
    await applyShippingState(request, id)
    if (shippingClassId !== undefined) request.shippingClassIds = [shippingClassId]
  },
)
export const sell_shipping_payer_tap = createTrackEvent(
  'sell_shipping_payer_tap',
  (request, { id, shippingPayer }: MaybeId & { shippingPayer: api.ShippingPayer }) => {
    // The payer comes from the argument rather than from the form, and the shipping applier does
    // not touch this field.
    request.shippingPayerId = shippingPayer.id
    return applyShippingState(request, id)
  },
)

export const sell_shipping_local_page_next_tap = formEvent('sell_shipping_local_page_next_tap')
export const sell_first_time_local_eligible_page_view = formEvent('sell_first_time_local_eligible_page_view')
export const sell_first_time_local_eligible_page_next_tap = formEvent('sell_first_time_local_eligible_page_next_tap')
export const sell_shipping_local_page_sms_turn_on_tap = localEvent('sell_shipping_local_page_sms_turn_on_tap')
export const sell_shipping_local_page_push_turn_on_tap = localEvent('sell_shipping_local_page_push_turn_on_tap')

/**
 * The smart offer events from here on send no form data, so they need no listing id.
 */
export const sell_smart_offer_view = createTrackEvent(TrackEventIds.SELL_SMART_OFFER_VIEW)
export const sell_smart_offer_turnon_tap = createTrackEvent(TrackEventIds.SELL_SMART_OFFER_TURNON_TAP)
export const sell_smart_offer_turnoff_tap = createTrackEvent(TrackEventIds.SELL_SMART_OFFER_TURNOFF_TAP)
export const sell_smart_offer_accept_good_offer_turnon_tap = createTrackEvent(
  TrackEventIds.SELL_SMART_OFFER_ACCEPT_GOOD_OFFER_TURNON_TAP,
)
export const sell_smart_offer_accept_good_offer_turnoff_tap = createTrackEvent(
  TrackEventIds.SELL_SMART_OFFER_ACCEPT_GOOD_OFFER_TURNOFF_TAP,
)
export const sell_smart_offer_counter_low_offer_turnon_tap = createTrackEvent(
  TrackEventIds.SELL_SMART_OFFER_COUNTER_LOW_OFFER_TURNON_TAP,
)
export const sell_smart_offer_counter_low_offer_turnoff_tap = createTrackEvent(
  TrackEventIds.SELL_SMART_OFFER_COUNTER_LOW_OFFER_TURNOFF_TAP,
)
