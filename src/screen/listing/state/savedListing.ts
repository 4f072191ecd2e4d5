// What of a form is saved, with an item as well as with a draft, and how it meets what another phone has saved since.
import { api } from '@/schema/api'
import { isEqual } from '@/util/values'
import { type ListingState, offerRulesOff, type SmartOffersState, uploadedPhotoIds } from './listingState'

type ItemKey = keyof api.SellItem

/** These make sense only together. */
const GROUPS: ItemKey[][] = [
  ['categoryId', 'sizeId', 'metadataValueId'],
  ['isAutoPriceDrop', 'minPriceForAutoPriceDrop'],
  [
    'shippingZipCode',
    'shippingClassIds',
    'localDeliveryPartnerIds',
    'shippingPayerId',
    'isShippingTevi',
    'packageWeight',
    'packageDimension',
  ],
]

/** Without a lowest price, or with one above the price, smart pricing is off. One that is reached waits for a raise. */
export const isFloorWithin = (price: number, floorPrice = 0) => floorPrice > 0 && floorPrice <= price

/** A lowest offer that lies no longer below the price switches both rules off. */
export function smartOffersAt(price: number, smartOffers: SmartOffersState): SmartOffersState {
  const { combined, config } = smartOffers
  return (config.minPrice ?? 0) < price ? smartOffers : { combined, config: { ...config, ...offerRulesOff().config } }
}

function toOfferConfig({ config: { autoAcceptEnabled, autoCounterEnabled, minPrice = 0 } }: SmartOffersState) {
  const { AUTO_ACCEPT_USER_STATUS_ON, AUTO_ACCEPT_USER_STATUS_OFF } = api.AutoAcceptUserStatus
  const { AUTO_COUNTER_USER_STATUS_ON, AUTO_COUNTER_USER_STATUS_OFF } = api.AutoCounterUserStatus
  return new api.OfferConfig({
    autoAccept: new api.AutoAcceptConfig({
      userStatus: autoAcceptEnabled ? AUTO_ACCEPT_USER_STATUS_ON : AUTO_ACCEPT_USER_STATUS_OFF,
      minPrice,
    }),
    autoCounter: new api.AutoCounterConfig({
      userStatus: autoCounterEnabled ? AUTO_COUNTER_USER_STATUS_ON : AUTO_COUNTER_USER_STATUS_OFF,
    }),
  })
}

export function toSmartOffers(saved: api.OfferConfig | null): SmartOffersState {
  if (!saved) return offerRulesOff()
  const { autoAccept, autoCounter } = saved
  const config = {
    autoAcceptEnabled: autoAccept?.userStatus === api.AutoAcceptUserStatus.AUTO_ACCEPT_USER_STATUS_ON,
    autoCounterEnabled: autoCounter?.userStatus === api.AutoCounterUserStatus.AUTO_COUNTER_USER_STATUS_ON,
    minPrice: autoAccept?.minPrice || undefined,
  }
  return { combined: config.autoAcceptEnabled === config.autoCounterEnabled, config }
}

export const toDraftItem = ({ sellItem, photos, smartOffers, pendingBrand }: ListingState) =>
  new api.DraftItem({
    sellItem: new api.SellItem({
      ...sellItem,
      photos: uploadedPhotoIds(photos),
      isAutoPriceDrop: sellItem.isAutoPriceDrop && isFloorWithin(sellItem.price, sellItem.minPriceForAutoPriceDrop),
    }),
    offerConfig: smartOffers && toOfferConfig(smartOffersAt(sellItem.price, smartOffers)),
    pendingBrandName: typeof pendingBrand === 'string' ? pendingBrand : undefined,
  })

/**
 * Puts over `now` each field of `mine` that differs from what the form was filled with, or from what it has sent since.
 */
export function mergeChanges({ saved, sent }: ListingState, mine: api.DraftItem, now: api.DraftItem) {
  const before = saved ? [saved, ...sent] : sent
  const item = mine.sellItem ?? new api.SellItem()
  const differs = (read: (form: api.DraftItem) => unknown) => before.some((form) => !isEqual(read(form), read(mine)))
  const keys = [mine, ...before].flatMap(({ sellItem }) => Object.keys(sellItem ?? {}) as ItemKey[])
  const changed = keys.filter((key) => differs(({ sellItem }) => sellItem?.[key]))
  const taken = changed.flatMap((key) => GROUPS.find((group) => group.includes(key)) ?? key)
  const hasNewRules = differs((form) => form.offerConfig)
  const hasNewBrand = differs((form) => form.pendingBrandName) || taken.includes('brandId')
  if (hasNewBrand) taken.push('brandId')

  return new api.DraftItem({
    sellItem: new api.SellItem({ ...now.sellItem, ...Object.fromEntries(taken.map((key) => [key, item[key]])) }),
    offerConfig: (hasNewRules ? mine : now).offerConfig,
    pendingBrandName: (hasNewBrand ? mine : now).pendingBrandName,
  })
}
