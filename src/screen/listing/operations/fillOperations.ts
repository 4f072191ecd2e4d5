/*
 * Loads what a listing form starts from: an existing item, its offer settings or a draft. An item
 * is requested first, then read from the entity store and turned into a SellItem, and the source
 * of the form decides how much of it is taken over. The status is checked only for an edit, which
 * needs an item that is on sale or stopped; a new form may also start from a sold one.
 */
import { getDraftItem } from '@/core/api/endpoints/draftItems'
import { getItem, getOfferConfig, getPendingItemBrand } from '@/core/api/endpoints/item'
import { isItemStatusSold } from '@/core/item/itemStatus'
import type { ListingSource } from '@/core/listing/listingContext'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { AppDispatch } from '@/core/store/types'
import { api } from '@/schema/api'
import { illegalState, throwError } from '@/util/illegalState'
import { requireForm, selectForm } from '../state/listingSelectors'
import { itemIdToFetch } from '../state/listingState'

type Fill = {
  isDeactivated: boolean
  sellItem: api.SellItem
  pendingItemBrand?: api.PendingItemBrand
}

/**
 * With isShippingTevi set, the reserved id takes the place of the item's own shippingClasses,
 * which are then ignored.
 */
const deliveryOf = ({ isShippingTevi, shippingClasses, localDeliveryItemInfoObjects }: api.ItemDetail) => ({
  shippingClassIds: isShippingTevi ? [api.ShippingClass.ReservedId.TEVI] : shippingClasses.map(({ id }) => id),
  localDeliveryPartnerIds: localDeliveryItemInfoObjects.map(({ partnerId }) => partnerId),
})

export function toSellItem(item: api.Item, detail: api.ItemDetail, kind?: ListingSource['kind']) {
  const { name, categoryId, price } = item
  const { brandId, colorId, metadataValueId, sizeId, skuIds, retailPrice, packageDimension, packageWeight } = detail
  const similar = { name, categoryId, brandId, colorId, metadataValueId }
  if (kind === 'similar') return new api.SellItem(similar)
  // Only what the thing is: the rest are the former seller's own words and choices.
  if (kind === 'resell')
    return new api.SellItem({ ...similar, price, sizeId, skuIds, retailPrice, packageDimension, packageWeight })
  // A sale through an offer can lower the price, so a sold item goes back to the higher figure:
  // sold for 4500 with an original price of 5000, it is listed at 5000.
  const listPrice = isItemStatusSold(item.status) ? Math.max(price, item.originalPrice) : price
  // Later entries win: detail over item, then the delivery, and last the photos and the list
  // price.
  const fields = { ...item, ...detail, ...deliveryOf(detail), photos: detail.photoUrls, price: listPrice }
  return api.SellItem.fromObject(fields)
}

/**
 * Asks only for an item with brandId 0. A failed request counts as no pending brand, so it doesn't
 * keep the form from opening.
 */
async function findPendingBrand(dispatch: AppDispatch, { id, brandId }: api.ItemDetail) {
  if (brandId !== 0) return undefined
  const result = await dispatch(getPendingItemBrand({ id }))
  const brand = getPendingItemBrand.fulfilled.match(result) ? result.payload.pendingItemBrand : undefined
  return brand?.name ? brand : undefined
}

export const fetchSellItem = createAsyncThunk(
  'listing/fetchSellItem',
  async ({ id }: { id: string }, { dispatch, getState }): Promise<Fill> => {
    const form = selectForm(getState(), { id })
    const itemId = (form && itemIdToFetch(form)) ?? throwError(illegalState('fillOperations.ts'))
    const isEdit = form?.itemId !== undefined

    const loaded = await dispatch(getItem({ id: itemId }))
    // Passes the rejected action on as it is, so that the cause of the failure isn't lost.
    if (getItem.rejected.match(loaded)) throw loaded
    const item = getState().entity.items[itemId]
    const detail = getState().entity.itemDetails[itemId]
    const isDeactivated = item?.status === api.Item.Status.STOP
    if (!item || !detail || (isEdit && !isDeactivated && item.status !== api.Item.Status.ON_SALE))
      throw illegalState('fillOperations.ts')
    if (detail.localItemAttributes?.localDeliveryType === api.LocalDeliveryType.LocalDeliveryType_FURNITURE)
      throw api.Error.Code.LOCAL_FURNITURE_UNSUPPORTED

    const pendingItemBrand = isEdit ? await findPendingBrand(dispatch, detail) : undefined
    return { isDeactivated, sellItem: toSellItem(item, detail, form?.source?.kind), pendingItemBrand }
  },
)

export const fetchOfferConfig = createAsyncThunk(
  'listing/fetchOfferConfig',
  ({ id }: { id: string }, { dispatch, getState }) => {
    const itemId = requireForm(getState(), id).itemId ?? throwError(illegalState('fillOperations.ts'))
    return dispatch(getOfferConfig({ id: itemId }))
  },
)

/**
 * The request needs only draftItemId; id tells which form the draft is for.
 */
export const fetchDraftItem = createAsyncThunk(
  'listing/fetchDraftItem',
  ({ draftItemId }: { id: string; draftItemId: string }, { dispatch }) => dispatch(getDraftItem({ draftItemId })),
)
