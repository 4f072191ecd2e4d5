import { api } from '@/schema/api'
import type { BuyerDeliveryPreference, CheckoutLocalOption, CheckoutState } from './checkoutState'

export type FastCheckoutBuyerPreferences = {
  selectedTimeWindows: api.TimeWindow[]
  canDriverLeaveItemByDoor?: boolean
  deliveryNotes?: string
}

const NO_PREFERENCE: BuyerDeliveryPreference = {
  skipBuyConfig: false,
  smsVerificationStatus: false,
  pushNotificationStatus: false,
  partnerToS: false,
  firstTimePartnerToS: false,
  showToSError: false,
}

const startOf = (window: api.TimeWindow) => window.from?.timestamp

export function changeLocalOption({ userSelection }: CheckoutState, change: CheckoutLocalOption) {
  const options = userSelection.itemGroupOptions[0]
  if (options) options.localOption = { ...options.localOption, ...change }
}

/** Windows are known by their start, so one without a start doesn't outlive a toggle. */
export function toggleTimeWindow(selected: api.TimeWindow[], toggled: api.TimeWindow) {
  const start = startOf(toggled)
  const kept = selected.filter((window) => start !== undefined && ![undefined, start].includes(startOf(window)))
  return kept.length === selected.length ? [...selected, toggled] : kept
}

function byStart(a: api.TimeWindow, b: api.TimeWindow) {
  const [first, second] = [startOf(a), startOf(b)]
  return first === undefined || second === undefined ? 0 : first - second
}

export const fromBuyerPreferences = (
  held: CheckoutLocalOption,
  { selectedTimeWindows, canDriverLeaveItemByDoor, deliveryNotes }: FastCheckoutBuyerPreferences,
): CheckoutLocalOption => ({
  buyerDeliveryPreference: held.buyerDeliveryPreference ?? NO_PREFERENCE,
  selectedDeliverableTimeWindows: [...selectedTimeWindows].sort(byStart),
  canDriverLeaveItemByDoor,
  driverNotes: deliveryNotes,
})

/** What the backend's terms of a local delivery change in the held option. */
export function fromItemOrderInfo(
  held: CheckoutLocalOption | undefined,
  { buyerDeliveryPreference: preference, partner, ...info }: api.GetLocalItemOrderResponse,
): CheckoutLocalOption {
  const terms: CheckoutLocalOption = {
    shippingPrice: info.shippingPrice ?? 0,
    deliverableTimeWindows: info.deliverableTimeWindows,
    surcharge: info.surcharge ?? undefined,
    deliveryPartner: partner ?? undefined,
    buyerDeliveryPreference: {
      ...NO_PREFERENCE,
      skipBuyConfig: preference?.skipBuyConfig ?? false,
      smsVerificationStatus: preference?.smsVerificationStatus ?? false,
      pushNotificationStatus: preference?.pushNotificationStatus ?? false,
      partnerToS: preference?.partnerTncStatus ?? false,
      phoneNumber: preference?.phoneNumber,
    },
  }
  const driverNotes = preference?.deliveryNotes
  if (!held) {
    const canDriverLeaveItemByDoor = partner?.supportedReceiveTypes.includes(api.LocalReceiveType.DROP_OFF)
    return { ...terms, canDriverLeaveItemByDoor, driverNotes }
  }
  const hasBuyerChosen = held.selectedDeliverableTimeWindows !== undefined
  const proposal = hasBuyerChosen ? {} : { canDriverLeaveItemByDoor: true, driverNotes }
  return { ...terms, ...proposal, availableHelpers: info.availableHelpers }
}
