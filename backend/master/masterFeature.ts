/*
 * Serves the lists of categories, attributes and shipping options as one master set, stamped with
 * a digest of its content. A client sends the stamp it has as `since` and gets the set only if the
 * two differ. The set is built anew for each call, since its picture addresses come from the
 * caller's `url`.
 */
import { crc32 } from 'node:zlib'
import { api } from '../../src/schema/api.ts'
import { type Feature, route, type Viewer } from '../frame/routing.ts'
import { PROCESSING_FEE, SELLING_FEE_PERCENT } from '../money/money.ts'
import { photo } from '../pictures/addresses.ts'
import { STATES } from '../places/zipCodes.ts'
import { BRAND_GROUPS, BRANDS, COLORS, CONDITIONS, SIZE_GROUPS, SIZES } from './attributes.ts'
import { CATEGORIES, type Category, categoryPath } from './categories.ts'
import * as shipping from './shipping.ts'

/**
 * The one color group, which every category points to.
 */
const COLOR_GROUP_ID = 1

const idsOf = (entries: { id: number }[]) => entries.map(({ id }) => id)

/**
 * Every category gets a set first, so that the loop can add each size group to the category and
 * all its ancestors. Women, 1, collects 1 and 2, while its Shoes, 102, have only 2. Repeats from
 * the kinds fall away in the sets.
 */
const sizeGroupIdsBelow = new Map(CATEGORIES.map(({ id }) => [id, new Set<number>()]))
for (const { id, sizeGroupId } of CATEGORIES) {
  if (sizeGroupId) for (const step of categoryPath(id)) sizeGroupIdsBelow.get(step.id)?.add(sizeGroupId)
}

/**
 * The last two digits of the id are the place among siblings: Boots, 10203, come third. `emoji` is
 * taken out of the spread and goes into the picture's address instead.
 */
function toItemCategory({ url }: Viewer, { emoji, ...category }: Category) {
  return new api.ItemCategory({
    ...category,
    childSizeGroupIds: [...(sizeGroupIdsBelow.get(category.id) ?? [])],
    colorGroupId: COLOR_GROUP_ID,
    displayOrder: category.id % 100,
    popularDisplayOrder: category.id % 100,
    thumbnailUrl: url(photo({ emoji, look: category.id % 1000 })),
  })
}

function masterSet(viewer: Viewer) {
  // `generated` must stay unset until the rest is complete, because the digest is taken over the
  // encoded set.
  const set = new api.MasterSet({
    systemProperties: new api.SystemProperties({
      serviceFeeRate: SELLING_FEE_PERCENT,
      paymentFee: PROCESSING_FEE,
    }),
    urlTemplates: new api.UrlTemplates({ categoryImage: viewer.url(photo({ emoji: '{emoji}' })) }),
    itemCategories: CATEGORIES.map((category) => toItemCategory(viewer, category)),
    itemConditions: CONDITIONS.map((condition) => new api.ItemCondition(condition)),
    itemSizes: SIZES.map((size) => new api.ItemSize(size)),
    itemSizeGroups: SIZE_GROUPS.map(
      ({ id, name, sizes }) => new api.ItemSizeGroup({ id, name, sizeIds: idsOf(sizes), displayOrder: id }),
    ),
    itemBrands: BRANDS.map((brand) => new api.ItemBrand(brand)),
    itemBrandGroups: BRAND_GROUPS.map(({ id, brands }) => new api.ItemBrandGroup({ id, brandIds: idsOf(brands) })),
    itemColors: COLORS.map((color) => new api.ItemColor(color)),
    itemColorGroups: [new api.ItemColorGroup({ id: COLOR_GROUP_ID, name: 'Colors', colorIds: idsOf(COLORS) })],
    shippingPayers: shipping.SHIPPING_PAYERS,
    shippingDurations: shipping.SHIPPING_DURATIONS,
    shippingFromAreas: STATES.map(({ id, name }) => new api.ShippingFromArea({ id, name })),
    shippingClasses: shipping.SHIPPING_CLASSES,
    shippingCarriers: shipping.SHIPPING_CARRIERS,
    shippingProtectionInfo: shipping.SHIPPING_PROTECTION,
  })
  // A digest, so that every change makes a new stamp, also that of the host in the pictures' addresses.
  set.generated = crc32(api.MasterSet.encode(set).finish()) + 1
  return set
}

export const masterFeature: Feature = {
  routes: [
    route('GET /v1/master', api.MasterResponse, (call) => {
      const set = masterSet(call)
      // The stamp is at least 1, so a `since` that is empty or no number never matches and brings
      // the full set.
      return Number(call.query.get('since')) === set.generated ? {} : { masterSet: set }
    }),
  ],
}
