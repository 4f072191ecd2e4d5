/*
 * Flattens a track request into the named parameters that third-party services receive. Absence is
 * handled in two steps: `ifPositive` turns an unset number into undefined, and `withoutAbsent`
 * then removes the entry. Category ids become one parameter per level, so [5, 12] gives
 * `category_id_l0: 5` and `category_id_l1: 12`. `trackFirebase` builds its own smaller set with
 * the same helpers.
 */
import type { api } from '@/schema/api'

/**
 * A brand id of 0 becomes undefined and is later dropped, while 12 stays 12.
 */
export const ifPositive = (value: number) => (value > 0 ? value : undefined)

/**
 * Removes undefined and empty text but keeps false, 0 and null, so a flag that is false still goes
 * out unless the caller turns it into undefined first.
 */
export const withoutAbsent = (params: Record<string, unknown>) =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value !== undefined && value !== ''))

/** Level 0 is the top-level category. */
export const categoryIdsParams = (categoryIds: readonly number[]) =>
  Object.fromEntries(categoryIds.map((id, level) => [`category_id_l${level}`, id]))

/** For Braze and Sprig, which take amounts in cents. */
export const createThirdPartyParams = (request: api.TrackRequest) =>
  withoutAbsent({
    ...categoryIdsParams(request.categoryIds),
    brand_id: ifPositive(request.brandId),
    home_type: ifPositive(request.tab),
    item_id: request.itemId,
    price: ifPositive(request.price),
    condition_id: ifPositive(request.conditionId),
    shipping_payer_id: ifPositive(request.shippingPayerId),
    value: ifPositive(request.value),
    svalue: request.svalue,
    is_eligible_for_promotion_sales_fee: request.isEligibleForPromotionSalesFee,
    promotion_sales_fee_created_time: ifPositive(request.promotionSalesFeeCreatedTime),
    promotion_sales_fee_expired_time: ifPositive(request.promotionSalesFeeExpiredTime),
    seller_id: request.sellerId,
    is_offerable_to_likers: request.isOfferableToLikers || undefined,
    zip_code: request.zipCode,
    search_type: ifPositive(request.searchType),
    search_criteria: request.searchCriteria ? JSON.stringify(request.searchCriteria) : undefined,
    search_criteria_keyword: request.searchCriteria?.keyword,
    search_criteria_save_search_enabled: ifPositive(request.saveSearchEnabled),
    buyer_id: request.buyerId,
    shipping_carrier_id: ifPositive(request.shippingCarrierId),
    shipping_handling_type: ifPositive(request.shippingHandlingType),
    status: request.status,
    component_name: request.componentName,
    balance_none_tap: request.balanceNoneTap,
    is_lite_listing: request.isLiteListing,
  })
