/*
 * Copies facts from the store into a track request, for use in the fillers of events. The appliers
 * change the request they are handed and return no data. Those that read the store do so through
 * `waitForState`, so a filler has to await or return their promise, or the event may leave before
 * the fields are set. `applyItem` calls `applyCategoryHierarchy` on its way, which gives an item's
 * event its category ids too.
 */
import {
  getStandardShippingFee,
  hasLocalDelivery,
  isItemLocalOnly,
  prioritizedLocalDeliveryItemInfo,
} from '@/core/item/itemDelivery'
import { makeSelectItemCategoryHierarchyWithId } from '@/core/master/masterSelectors'
import { waitForState } from '@/core/store/waitForState'
import { api } from '@/schema/api'
import { isNotNil } from '@/util/values'

const selectHierarchy = makeSelectItemCategoryHierarchyWithId()

export async function applyPushAuthorizationStatus(request: api.TrackRequest) {
  request.pushAuthorizationStatus = await waitForState((state) => state.system.pushNotifications.permissionStatus)
}

export function applyTrackingAuthorizationState(request: api.TrackRequest, status: string) {
  request.trackingAuthorizationStatus = status
}

export async function applyCategoryHierarchy(request: api.TrackRequest, categoryId: number) {
  const hierarchy = await waitForState((state) => selectHierarchy(state, { id: categoryId }))
  request.categoryIds = hierarchy.map((category) => category.id)
}

export async function applyError(request: api.TrackRequest, error: api.Error) {
  // Looks the name up by number in the enum. A code the enum doesn't know gives undefined, and
  // `errorCode` then keeps what it held.
  const codeName: string | undefined = api.Error.Code[error.code]
  if (codeName) request.errorCode = codeName
  request.errorMessage = error.message
  request.errorException = error.exception
}

export async function applyImpressionItems(request: api.TrackRequest, itemIds: readonly string[]) {
  // Ids that have no item in the store are dropped, so the list can be shorter than `itemIds`; the
  // others keep their order.
  request.impressionItems = await waitForState((state) => itemIds.map((id) => state.entity.items[id]).filter(isNotNil))
}

export async function applyItem(request: api.TrackRequest, itemId: string) {
  const item = await waitForState((state) => state.entity.items[itemId])
  // The item's own fields are written after this wait, so they are set only once the hierarchy has
  // been found.
  await applyCategoryHierarchy(request, item.categoryId)
  request.price = item.price
  request.value = item.price
  request.currentPrice = item.price
  request.svalue = item.id
  request.itemId = item.id
  request.sellerId = item.sellerId
  request.numLikes = item.likes
  request.numViews = item.pageViews
  request.status = api.Item.Status[item.status] ?? ''
}

export async function applyItemDetail(request: api.TrackRequest, itemId: string) {
  const detail = await waitForState((state) => state.entity.itemDetails[itemId])
  request.brandId = detail.brandId
  request.sizeId = detail.sizeId
  request.conditionId = detail.conditionId
  request.shippingPayerId = detail.shippingPayerId
  request.zipCode = detail.shippingZipCode
  // An item without an authentication status counts as not authenticated, not as unknown.
  request.authenticatedItem = detail.AuthenticItemStatus?.status === api.AuthenticItemStatus.Status.APPROVED
  request.isLocalEligible = hasLocalDelivery(detail)
  request.isLocalOnly = isItemLocalOnly(detail)

  const shippingFee = getStandardShippingFee(detail)
  // Compared with undefined, so that a fee of 0 is still recorded.
  if (shippingFee !== undefined) request.nationalShippingPrice = shippingFee
  const localDelivery = prioritizedLocalDeliveryItemInfo(detail)
  if (localDelivery) request.localShippingPrice = localDelivery.deliveryPrice
  if (detail.shippingClass) {
    request.shippingCarrierId = detail.shippingClass.shippingCarrierID
    request.shippingHandlingType = detail.shippingClass.handlingType
  }
}
