import { api } from '../../src/schema/api.ts'
import { fittingClasses } from '../delivery/fittingClasses.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { normalizeHashtag } from '../items/hashtags.ts'
import type { ItemRow } from '../items/items.ts'
import { BRANDS, COLORS, CONDITIONS, SIZES } from '../master/attributes.ts'
import { CATEGORIES, categoryPath } from '../master/categories.ts'
import { findShippingClass } from '../master/shipping.ts'
import { MAX_PRICE, MIN_PRICE } from '../money/money.ts'
import { defaultZipCodeOf } from '../places/addresses.ts'
import { findLocalPartner } from '../places/localPartners.ts'
import { formatDollars } from '../wallet/wallet.ts'
import { answersUpTo, attributesOf, imeiFaultOf, PHONE_CATEGORY_ID } from './itemFields.ts'
import { toPhotoPaths } from './photos.ts'

const MAX_NAME_LENGTH = 80
const MAX_DESCRIPTION_LENGTH = 1000
const MAX_TAGS = 5
const MAX_TAG_LENGTH = 140
const OTHER = CATEGORIES.find(({ name }) => name === 'Other')?.id ?? 0

const { BUYER, SELLER } = api.ShippingPayer.Id
const { TEVI } = api.ShippingClass.ReservedId

/** Drafts have to pass these checks too. */
export function checkTexts({ name, description, tags }: api.SellItem) {
  if (!name || name.length > MAX_NAME_LENGTH) throw badInput(`Add a title of up to ${MAX_NAME_LENGTH} characters.`)
  if (description.length > MAX_DESCRIPTION_LENGTH)
    throw badInput(`A description has up to ${MAX_DESCRIPTION_LENGTH} characters.`)
  if (tags.length > MAX_TAGS) throw badInput(`A listing has up to ${MAX_TAGS} hashtags.`)
}

function known(list: { id: number }[], id: number, what: string) {
  if (id !== 0 && !list.some((entry) => entry.id === id)) throw badInput(`Please choose the ${what} again.`)
  return id
}

function detailsOf(item: api.SellItem, held?: ItemRow) {
  const categoryId = item.categoryId || OTHER
  if (categoryPath(categoryId).length === 0) throw badInput('Please choose the category again.')
  const brandId = known(BRANDS, item.brandId, 'brand')
  if (held?.isAuthenticated && (categoryId !== held.categoryId || brandId !== held.brandId))
    throw badInput('An authenticated item keeps its category and brand.')

  const isPhone = categoryId === PHONE_CATEGORY_ID
  const imei = isPhone ? item.imei : ''
  const imeiFault = imei && imeiFaultOf(imei)
  if (imeiFault) throw badInput(imeiFault)
  const metadataValueId = isPhone && answersUpTo(item.metadataValueId).length > 0 ? item.metadataValueId : ''
  const keepsAttributes = held?.categoryId === categoryId && held.metadataValueId === metadataValueId

  return {
    categoryId,
    brandId,
    sizeId: known(SIZES, item.sizeId, 'size'),
    colorId: known(COLORS, item.colorId, 'color'),
    conditionId: known(CONDITIONS, item.conditionId, 'condition'),
    imei,
    metadataValueId,
    attributes: keepsAttributes ? held.attributes : attributesOf(metadataValueId),
  }
}

function deliveryOf(item: api.SellItem, usualZipCode: string | undefined) {
  const zipCode = item.shippingZipCode || usualZipCode
  if (!zipCode) throw badInput('Add the address that you ship from, then list your item.')
  if (!/^\d{5}$/.test(zipCode)) throw badInput('A ZIP code has five digits.')

  const shippingClassId = item.isShippingTevi ? TEVI : (item.shippingClassIds[0] ?? null)
  const [localPartnerId = null] = item.localDeliveryPartnerIds
  const isClassFit =
    shippingClassId === null ? localPartnerId !== null : shippingClassId === TEVI || findShippingClass(shippingClassId)
  if (!isClassFit || (localPartnerId !== null && !findLocalPartner(localPartnerId)))
    throw badInput('Choose how your item gets to the buyer.')

  const { packageWeight, packageDimension: box } = item
  const ounces = packageWeight && packageWeight.weight > 0 ? packageWeight.weight : null
  const inches = box && box.length > 0 ? { length: box.length, width: box.width, height: box.height } : null
  const needsLabel = shippingClassId !== null && shippingClassId !== TEVI
  if (needsLabel && ounces !== null && fittingClasses({ ounces, inches, categoryId: item.categoryId }).length === 0)
    throw badInput('No carrier takes a package of this weight and size. Choose “Ship on your own” for its delivery.')

  return {
    zipCode,
    shippingClassId,
    localPartnerId,
    shippingPayerId: item.shippingPayerId === SELLER ? SELLER : BUYER,
    packageOunces: ounces,
    packageInches: inches,
  }
}

/** The columns that a form's values make, after every check. `held` is the item that is being edited. */
export function toItemColumns(db: Database, sellerId: number, item: api.SellItem, held?: ItemRow) {
  const { name, description, price, minPriceForAutoPriceDrop: floor } = item
  checkTexts(item)
  if (item.tags.some((tag) => tag.length > MAX_TAG_LENGTH)) throw badInput('Please shorten your hashtags.')
  if (price < MIN_PRICE || price > MAX_PRICE)
    throw badInput(`Set a price from ${formatDollars(MIN_PRICE)} to ${formatDollars(MAX_PRICE)}.`)
  if (item.photos.length === 0) throw badInput('Add at least one photo.')

  return {
    name,
    description,
    price,
    smartPricingFloor: item.isAutoPriceDrop && floor > 0 && floor <= price ? floor : null,
    photos: toPhotoPaths(db, sellerId, item.photos),
    hashtags: [...new Set(item.tags.map(normalizeHashtag))].filter(Boolean),
    ...detailsOf(item, held),
    ...deliveryOf(item, held?.zipCode ?? defaultZipCodeOf(db, sellerId)),
  }
}

const { AUTO_ACCEPT_USER_STATUS_ON, AUTO_ACCEPT_USER_STATUS_OFF } = api.AutoAcceptUserStatus
const { AUTO_COUNTER_USER_STATUS_ON, AUTO_COUNTER_USER_STATUS_OFF } = api.AutoCounterUserStatus

export function toOfferRules({ autoAccept: accept, autoCounter: counter }: api.OfferConfig): ItemRow['offerRules'] {
  const autoAccept = accept?.userStatus === AUTO_ACCEPT_USER_STATUS_ON
  const autoCounter = counter?.userStatus === AUTO_COUNTER_USER_STATUS_ON
  if (!autoAccept && !autoCounter) return null
  if (!accept || accept.minPrice <= 0) throw badInput('Smart offers need your lowest price.')
  return { minPrice: accept.minPrice, autoAccept, autoCounter }
}

export const toOfferConfig = ({ offerRules }: ItemRow) =>
  new api.OfferConfig({
    autoAccept: new api.AutoAcceptConfig({
      userStatus: offerRules?.autoAccept ? AUTO_ACCEPT_USER_STATUS_ON : AUTO_ACCEPT_USER_STATUS_OFF,
      minPrice: offerRules?.minPrice,
    }),
    autoCounter: new api.AutoCounterConfig({
      userStatus: offerRules?.autoCounter ? AUTO_COUNTER_USER_STATUS_ON : AUTO_COUNTER_USER_STATUS_OFF,
    }),
  })
