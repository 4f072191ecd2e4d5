/*
 * Logs an event to Firebase with a small set of parameters, then logs further events for certain
 * purchases, checkouts and listings. Everything leaves through `log`, which strips absent
 * parameters and swallows a rejected send, so one lost event doesn't stop the next. Amounts pass
 * through `convertPrice` and travel with their currency.
 */
import { convertPrice } from '@/core/format/numberHooks'
import { waitForState } from '@/core/store/waitForState'
import { logEvent } from '@/platform/firebase'
import type { api } from '@/schema/api'
import { noop } from '@/util/values'
import { categoryIdsParams, ifPositive, withoutAbsent } from './thirdPartyParams'
import { TrackEventIds } from './trackEventIds'

const MAX_NAME_LENGTH = 40
const MAX_TEXT_LENGTH = 100
/**
 * The lookahead leaves the following underscore in place, so neighbouring words are both found:
 * `_item_modal_` shrinks to `_`. It also demands a whole word, so `_items` stays.
 */
const FILL_WORDS =
  /_(account|component|confirm|email|individual|item|modal|notification|password|payout|result|smart|transaction|warning)(?=_|$)/g

/** Longer names are ignored there. */
export const firebaseNameOf = (eventId: string) =>
  eventId.length > MAX_NAME_LENGTH ? eventId.replace(FILL_WORDS, '') : eventId

const log = (name: string, params: Record<string, unknown>) => void logEvent(name, withoutAbsent(params)).catch(noop)

function priceParams(amount: number) {
  const { value, currency } = convertPrice(amount)
  return { price: value, currency }
}

function logPurchase(itemId: string, amount: number, coupon?: number) {
  const { price, currency } = priceParams(amount)
  log('ecommerce_purchase', { value: price, price, currency, transaction_id: itemId, coupon })
}

export async function trackFirebase(request: api.TrackRequest) {
  // Nothing is logged until the uuid is there. Of a long `source` the last 100 characters are
  // kept, and an empty one is left out.
  const params = {
    uuid: await waitForState((state) => state.auth.uuid),
    item_id: request.itemId,
    brand_id: ifPositive(request.brandId),
    source: request.source.join(' ').slice(-MAX_TEXT_LENGTH) || undefined,
    ...categoryIdsParams(request.categoryIds),
    ...(request.price > 0 && priceParams(request.price)),
  }
  log(firebaseNameOf(request.eventId), params)

  switch (request.eventId) {
    case TrackEventIds.BUY_COMP:
      logPurchase(request.itemId, request.price, ifPositive(request.couponId))
      if (request.isLocalCheckout) log('vendaro_now_ecommerce_purchase', params)
      break
    case TrackEventIds.CART_CHECKOUT_COMP:
      // A cart counts as one purchase per item, each with the item's id as its transaction id and
      // without a coupon.
      for (const item of request.items) logPurchase(item.id, item.price)
      break
    case TrackEventIds.BUY_START:
      if (request.isLocalCheckout) log('vendaro_now_buy_start', params)
      break
    case TrackEventIds.SELL_COMP:
      if (request.isLocalEligible) log('vendaro_now_sell_comp', params)
      break
  }
}
