/*
 * Holds the carriers, the shipping classes with their weights and fees, and the payers, handling
 * times and protection amounts. Each class is built from a row of RATES and copies its carrier's
 * names and delivery estimate, so the carriers have to be made first. Other code finds a class by
 * its id, which is the row's place counted from 1.
 */
import { api } from '../../src/schema/api.ts'

const { SHIPPO_USPS, FEDEX, UPS } = api.ShippingCarrierID
const { STANDARD, FIRST_CLASS_ENVELOPE, MEDIA_MAIL, PACK_AND_SHIP, SMARTPOST } = api.ShippingHandlingType

/**
 * Shortest and longest trip, in this order: `longestTripOf` reads the last number. The keys must
 * equal the names given to `carrier`, which makes “2–4 days” of the first entry.
 */
const DAYS_ON_THE_WAY = new Map([
  ['usps', [2, 4]],
  ['fedex', [3, 6]],
  ['ups', [2, 5]],
])

const carrier = (id: api.ShippingCarrierID, name: string, displayName: string) =>
  new api.ShippingCarrier({
    ...{ id, name, displayName, displayOrder: id },
    etaForSeller: `${DAYS_ON_THE_WAY.get(name)?.join('–')} days`,
  })

const POST = carrier(SHIPPO_USPS, 'usps', 'USPS')
const EXPRESS = carrier(FEDEX, 'fedex', 'FedEx')
const GROUND = carrier(UPS, 'ups', 'UPS')
export const SHIPPING_CARRIERS = [POST, EXPRESS, GROUND]

/**
 * 6 at present, from FedEx.
 */
const LONGEST_TRIP = Math.max(...[...DAYS_ON_THE_WAY.values()].flat())

/** Of a carrier that isn't known, as long as any other's. */
export const longestTripOf = (carrierName: string | null) =>
  DAYS_ON_THE_WAY.get(carrierName ?? '')?.at(-1) ?? LONGEST_TRIP

/**
 * Both weight limits are inclusive and the fee is in cents. A row without a handling type counts
 * as STANDARD. The carrier has to be one of the constants above, since `requiresDimensions`
 * compares the object itself with POST.
 */
type Rate = [
  api.ShippingCarrier,
  service: string,
  minOunces: number,
  maxOunces: number,
  fee: number,
  api.ShippingHandlingType?,
]

// A class's id is its place here, and listings store it: new ones go to the end.
const RATES: Rate[] = [
  [POST, 'Ground', 0, 8, 499],
  [POST, 'Ground', 9, 16, 749],
  [POST, 'Priority', 17, 48, 899],
  [GROUND, 'Ground', 49, 160, 1299],
  [EXPRESS, 'Home', 161, 320, 1899],
  [EXPRESS, 'Home', 321, 800, 3499],
  [POST, 'First-Class Envelope', 0, 3, 149, FIRST_CLASS_ENVELOPE],
  [POST, 'Media Mail', 0, 80, 549, MEDIA_MAIL],
  [POST, 'Media Mail', 81, 320, 1149, MEDIA_MAIL],
  [POST, 'Priority', 49, 160, 1599],
  [GROUND, 'Ground', 0, 48, 999],
  [GROUND, 'Ground', 161, 320, 2099],
  [GROUND, 'Ground', 321, 800, 3799],
  [GROUND, 'Pack and Ship', 0, 160, 2199, PACK_AND_SHIP],
  [EXPRESS, 'Home', 0, 48, 1049],
  [EXPRESS, 'Home', 49, 160, 1399],
  [EXPRESS, 'Economy', 49, 160, 1199, SMARTPOST],
]

/**
 * The second row of RATES: USPS Ground, 9 to 16 ounces.
 */
export const USUAL_CLASS_ID = 2
/**
 * The seventh row, the only one with the envelope handling type.
 */
export const ENVELOPE_CLASS_ID = 7

const RETAIL_PERCENT = 135

/**
 * The retail rate is 135 percent of the fee, in dollars: 499 × 135 / 10,000 gives $6.74. Only
 * standard classes have one.
 */
export const SHIPPING_CLASSES = RATES.map(
  ([carrier, service, minOunces, maxOunces, fee, handlingType = STANDARD], index) => {
    // Whole pounds from 16 ounces up: 8 stays “8 oz”, 48 becomes “3 lb”. A limit above 16 that
    // isn't a multiple of it would show a fraction.
    const limit = maxOunces < 16 ? `${maxOunces} oz` : `${maxOunces / 16} lb`
    return new api.ShippingClass({
      id: index + 1,
      name: `${carrier.displayName} ${service}`,
      description: `Up to ${limit}`,
      fee,
      carrier: carrier.name,
      carrierDisplayName: carrier.displayName,
      requestClass: service.toLowerCase(),
      requestClassDisplayName: `${carrier.displayName} ${service}`,
      weightRange: new api.WeightRange({ minOunces, maxOunces }),
      shippingCarrierID: carrier.id,
      etaForSeller: carrier.etaForSeller,
      displayOrder: index + 1,
      handlingType,
      requiresDimensions: carrier !== POST,
      retailRate: handlingType === STANDARD ? `$${((fee * RETAIL_PERCENT) / 10_000).toFixed(2)}` : undefined,
    })
  },
)

/**
 * Ids start at 1, so null finds nothing, just like an unknown id.
 */
export const findShippingClass = (id: number | null) => SHIPPING_CLASSES.find((known) => known.id === id)

export const SHIPPING_PAYERS = [
  new api.ShippingPayer({ id: api.ShippingPayer.Id.BUYER, name: 'Buyer', code: 'buyer' }),
  new api.ShippingPayer({ id: api.ShippingPayer.Id.SELLER, name: 'Seller', code: 'seller' }),
]

export const SHIPPING_DURATIONS = [
  new api.ShippingDuration({ id: 1, name: '1–2 days', minDays: 1, maxDays: 2 }),
  new api.ShippingDuration({ id: 2, name: '2–3 days', minDays: 2, maxDays: 3 }),
]

export const SHIPPING_PROTECTION = [
  new api.ShippingProtection({ handlingType: STANDARD, amount: 20000 }),
  new api.ShippingProtection({ handlingType: FIRST_CLASS_ENVELOPE, amount: 2000 }),
]
