/*
 * Turns a delivery choice into the answer for the listing form: the state that it draws and sends
 * back, and the values that it lists with. `toDeliveryAnswer` builds both and takes the methods,
 * the rows and the summary from the functions above it. `heldChoice` reads the next request's
 * choice out of this same state, so a field that it relies on has to go on being written here,
 * even while it doesn't apply.
 */
import { api } from '../../src/schema/api.ts'
import type { Viewer } from '../frame/routing.ts'
import { plain } from '../frame/texts.ts'
import { findShippingClass, SHIPPING_PAYERS } from '../master/shipping.ts'
import { defaultZipCodeOf } from '../places/addresses.ts'
import { COURIER, toLocalPartner } from '../places/localPartners.ts'
import { formatDollars } from '../wallet/wallet.ts'
import { type Choice, isPayerFixed, isServed, WAYS_OF_METHODS } from './deliveryChoice.ts'

const Method = api.ListingDeliveryMethodType
const Row = api.ListingDeliveryOptionType
const Action = api.AdditionalShippingInfoAction
const { BUYER, SELLER } = api.ShippingPayer.Id
const { FIRST_CLASS_ENVELOPE, MEDIA_MAIL } = api.ShippingHandlingType

/** From this saving on, a seller is told of local delivery unasked. */
const LOCAL_SAVING_WORTH_TELLING = 300

/**
 * In the order in which the form shows them. These are just texts; what a method means for a
 * choice stands in `WAYS_OF_METHODS`, where each type needs its entry to become selected.
 */
const METHODS = [
  {
    type: Method.LISTING_DELIVERY_METHOD_TYPE_STANDARD,
    title: 'Prepaid label',
    description: 'We send you a label once your item sells. Tracking and protection are included.',
  },
  {
    type: Method.LISTING_DELIVERY_METHOD_TYPE_STANDARD_AND_LOCAL,
    title: 'Prepaid label and local delivery',
    description: 'Buyers nearby choose which they prefer.',
  },
  {
    type: Method.LISTING_DELIVERY_METHOD_TYPE_LOCAL,
    title: 'Local delivery only',
    description: 'A driver takes your item to a buyer nearby.',
    recommendLabel: 'No packing needed',
    subDescription: plain(`${formatDollars(COURIER.defaultPrice)}, up to ${COURIER.maximumWeight} lb`),
  },
  {
    type: Method.LISTING_DELIVERY_METHOD_TYPE_TEVI,
    title: 'Ship on your own',
    description: 'You buy the label and enter the tracking number.',
  },
]

function methodsField({ shipping, isLocal, zipCode }: Choice) {
  const options = METHODS.flatMap((method) => {
    const ways = WAYS_OF_METHODS.get(method.type)
    // Leaves two of the four methods for a zip code that isn't served. The selected one isn't
    // lost, because `nextChoice` has already turned local delivery off there.
    if (ways?.isLocal && !isServed(zipCode)) return []
    // Shipping on one's own can be held together with local delivery, and no method stands for
    // that pair. Ignoring `isLocal` there keeps one method selected.
    const isSelected = ways?.shipping === shipping && (shipping === 'own' || ways.isLocal === isLocal)
    return new api.ListingDeliveryMethodOption({ ...method, isSelected })
  })
  return new api.ListingDeliveryMethodFieldState({
    displayText: plain(options.find(({ isSelected }) => isSelected)?.title ?? ''),
    modalTitle: 'How will you deliver it?',
    deliveryMethodOptions: options,
  })
}

/**
 * Gives one row for each way in use, so a label with local delivery gives two. The ways not in use
 * yield `false` and are filtered out.
 */
function rowsOf({ shipping, isLocal, classId }: Choice) {
  const row = (type: api.ListingDeliveryOptionType, ...links: Partial<api.AdditionalShippingInfo>[]) =>
    new api.ListingDeliveryFieldState({
      type,
      additionalShippingInfo: links.map((link) => new api.AdditionalShippingInfo(link)),
    })
  const guideline = (text: string, page: string) => ({
    text,
    action: Action.ADDITIONAL_SHIPPING_INFO_ACTION_SHOW_GUIDELINE,
    value: `topics/shipping/guides/${page}`,
  })
  const { handlingType } = findShippingClass(classId) ?? {}
  // Only envelopes and Media Mail have a link to their limits; another class gives a plain row.
  const limits = [
    ...(handlingType === FIRST_CLASS_ENVELOPE ? ['Check size limits'] : []),
    ...(handlingType === MEDIA_MAIL ? ['See what you can send'] : []),
  ].map((text) => ({ text, action: Action.ADDITIONAL_SHIPPING_INFO_ACTION_FCL_SIZE_GUIDELINE }))

  return [
    shipping === 'label' && row(Row.LISTING_DELIVERY_TYPE_STANDARD, ...limits),
    shipping === 'own' && row(Row.LISTING_DELIVERY_TYPE_TEVI, guideline('Shipping tips', 'shipping-for-sellers')),
    isLocal && row(Row.LISTING_DELIVERY_TYPE_LOCAL, guideline('How local delivery works', 'vendaro-local')),
  ].filter((entry) => entry !== false)
}

/**
 * Joins the ways with "or" and adds who pays: the label's name and fee, then " or local delivery",
 * then ", buyer pays". For shipping on one's own the payer is left out.
 */
function summaryOf({ shipping, isLocal, classId, payerId }: Choice) {
  const label = findShippingClass(classId)
  const ways = [
    shipping === 'label' && label && `${label.name} ${formatDollars(label.fee)}`,
    shipping === 'own' && 'Ship on your own',
    isLocal && (shipping === 'none' ? 'Local delivery' : 'local delivery'),
  ]
  const payer = shipping === 'own' ? '' : payerId === SELLER ? ', you pay' : ', buyer pays'
  return ways.filter(Boolean).join(' or ') + payer
}

/** What the form draws and what it lists with, both from the one choice, so that they always agree. */
export function toDeliveryAnswer(viewer: Viewer, choice: Choice, request: api.PostShippingListingStateRequest) {
  const { shipping, isLocal, classId, suggestedClassId, zipCode } = choice
  // A list of one class, or an empty one if the id isn't known: `flat` removes the empty array
  // that stands for a missing class.
  const classesOf = (id: number) => [findShippingClass(id) ?? []].flat()
  // The class is remembered while no label is used, so its fee must not count then.
  const labelFee = shipping === 'label' ? (findShippingClass(classId)?.fee ?? 0) : 0
  // The payer to list with. The options in the state use `choice.payerId` instead, so that the
  // seller's own pick travels back and returns with the label.
  const payerId = isPayerFixed(choice) ? SELLER : choice.payerId
  const suggestedZipCode = defaultZipCodeOf(viewer.db, viewer.userId)
  // Shown on a new listing if it hasn't been shown before. Prices are in cents: if the courier
  // took 700, a label from 1000 on would be dear enough to bring it up.
  const showTutorial =
    isServed(zipCode) &&
    !request.itemId &&
    request.numOfTimesLocalTutorialDisplayed === 0 &&
    (isLocal || labelFee - COURIER.defaultPrice >= LOCAL_SAVING_WORTH_TELLING)

  // Keeps class and payer even while they don't apply, since this is where they are remembered.
  // The cost is 0 if the buyer pays or the seller ships on their own; a seller who pays for a 1299
  // label without local delivery gets 1299.
  const state = new api.ListingDeliveryFieldsState({
    shipsFrom: new api.ListingShipsFromFieldState({ title: 'Ships from', zipCode, suggestedZipCode }),
    deliveryMethods: methodsField(choice),
    deliveries: rowsOf(choice),
    standardShipping: new api.ListingStandardShippingState({
      selectedShippingClasses: classesOf(classId),
      suggestedShippingClasses: classesOf(suggestedClassId),
      isSuggestionApplied: choice.followsSuggestion,
      isStandardShippingEnabled: shipping === 'label',
    }),
    localDelivery: new api.ListingLocalDeliveryState({
      partners: isServed(zipCode) ? [toLocalPartner(viewer, COURIER)] : [],
      showTutorial,
      lastZipCode: zipCode,
      isLocalEnabled: isLocal,
    }),
    tevi: new api.ListingTeviState({ isTeviEnabled: shipping === 'own' }),
    shippingPayer: new api.ListingShippingPayerFieldState({
      isVisible: !isPayerFixed(choice),
      options: SHIPPING_PAYERS.map(
        (payer) => new api.ListingShippingPayerOption({ shipingPayer: payer, isSelected: payer.id === choice.payerId }),
      ),
      suggestedShippingPayerId: BUYER,
    }),
    // The dearer way, since the buyer chooses.
    shippingCostForSeller:
      payerId === SELLER && shipping !== 'own' ? Math.max(labelFee, isLocal ? COURIER.defaultPrice : 0) : 0,
    FlexibleShippingState: new api.FlexibleShippingState({ selectedDeliveryText: plain(summaryOf(choice)) }),
  })

  // Holds just what applies, unlike the state: a label gives its class, shipping on one's own the
  // reserved id, and local delivery alone an empty list. The form sends these ids back with its
  // next request, where `heldChoice` reads an empty list as no change.
  const sellInfo = new api.ListingDeliverySellInfo({
    shippingZipCode: zipCode,
    suggestedZipCode,
    shippingClassIds: { label: [classId], own: [api.ShippingClass.ReservedId.TEVI], none: [] }[shipping],
    suggestedShippingClassIds: [suggestedClassId],
    localDeliveryPartnerIds: isLocal ? [COURIER.id] : [],
    shippingPayerId: payerId,
    suggestedShippingPayerId: BUYER,
    isShippingTevi: shipping === 'own',
  })
  return { state, sellInfo }
}
