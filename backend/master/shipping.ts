import { api } from '../../src/schema/api.ts'

const { SHIPPO_USPS, FEDEX, UPS } = api.ShippingCarrierID
const { STANDARD } = api.ShippingHandlingType

const carrier = (id: api.ShippingCarrierID, name: string, displayName: string, etaForSeller: string) =>
  new api.ShippingCarrier({ id, name, displayName, etaForSeller, displayOrder: id })

const POST = carrier(SHIPPO_USPS, 'usps', 'USPS', '2–4 days')
const EXPRESS = carrier(FEDEX, 'fedex', 'FedEx', '3–6 days')
const GROUND = carrier(UPS, 'ups', 'UPS', '2–5 days')
export const SHIPPING_CARRIERS = [POST, EXPRESS, GROUND]

const RATES: [api.ShippingCarrier, service: string, minOunces: number, maxOunces: number, fee: number][] = [
  [POST, 'Ground', 0, 8, 499],
  [POST, 'Ground', 9, 16, 749],
  [POST, 'Priority', 17, 48, 899],
  [GROUND, 'Ground', 49, 160, 1299],
  [EXPRESS, 'Home', 161, 320, 1899],
  [EXPRESS, 'Home', 321, 800, 3499],
]

/** By rising weight. */
export const SHIPPING_CLASSES = RATES.map(([carrier, service, minOunces, maxOunces, fee], index) => {
  const limit = maxOunces < 16 ? `${maxOunces} oz` : `${maxOunces / 16} lb`
  return new api.ShippingClass({
    id: index + 1,
    name: `${carrier.displayName} ${service}`,
    description: `Up to ${limit}`,
    fee,
    carrier: carrier.name,
    carrierDisplayName: carrier.displayName,
    requestClass: service.toLowerCase(),
    requestClassDisplayName: service,
    weightRange: new api.WeightRange({ minOunces, maxOunces }),
    shippingCarrierID: carrier.id,
    etaForSeller: carrier.etaForSeller,
    displayOrder: index + 1,
    handlingType: STANDARD,
  })
})

export const findShippingClass = (id: number | null) => SHIPPING_CLASSES.find((known) => known.id === id)

export const SHIPPING_PAYERS = [
  new api.ShippingPayer({ id: api.ShippingPayer.Id.BUYER, name: 'Buyer', code: 'buyer' }),
  new api.ShippingPayer({ id: api.ShippingPayer.Id.SELLER, name: 'Seller', code: 'seller' }),
]

export const SHIPPING_DURATIONS = [
  new api.ShippingDuration({ id: 1, name: '1–2 days', minDays: 1, maxDays: 2 }),
  new api.ShippingDuration({ id: 2, name: '2–3 days', minDays: 2, maxDays: 3 }),
]

export const SHIPPING_PROTECTION = [new api.ShippingProtection({ handlingType: STANDARD, amount: 20000 })]
