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
    sellItem: new api.SellItem({ ...sellItem, photos: uploadedPhotoIds(photos) }),
    offerConfig: smartOffers && toOfferConfig(smartOffersAt(sellItem.price, smartOffers)),
    pendingBrandName: typeof pendingBrand === 'string' ? pendingBrand : undefined,
  })

/** Puts what has changed from `before` to `mine` over what is saved now. */
export function mergeChanges(before: api.DraftItem, mine: api.DraftItem, now: api.DraftItem) {
  const [oldItem, item] = [before.sellItem ?? new api.SellItem(), mine.sellItem ?? new api.SellItem()]
  const keys = Object.keys({ ...oldItem, ...item }) as ItemKey[]
  const changed = keys.filter((key) => !isEqual(oldItem[key], item[key]))
  const taken = changed.flatMap((key) => GROUPS.find((group) => group.includes(key)) ?? key)
  const hasNewRules = !isEqual(before.offerConfig, mine.offerConfig)
  const hasNewBrand = before.pendingBrandName !== mine.pendingBrandName || taken.includes('brandId')
  if (hasNewBrand) taken.push('brandId')

  return new api.DraftItem({
    sellItem: new api.SellItem({ ...now.sellItem, ...Object.fromEntries(taken.map((key) => [key, item[key]])) }),
    offerConfig: (hasNewRules ? mine : now).offerConfig,
    pendingBrandName: (hasNewBrand ? mine : now).pendingBrandName,
  })
}
