/*
 * Works out how a listing gets to its buyer, one form request at a time. `nextChoice` is the way
 * in: it rebuilds the choice with `heldChoice` if the request brings a state back, else
 * `firstChoice` makes one from a draft, an item or the form. `applyOperation` then makes the
 * change that the request names. At the end `nextChoice` settles what no longer fits together,
 * such as local delivery from a zip code that isn't served. Each step returns a choice and leaves
 * the one it was given unchanged.
 */
import { api } from '../../src/schema/api.ts'
import { badInput, notYours } from '../frame/refusal.ts'
import type { Viewer } from '../frame/routing.ts'
import { getItem } from '../items/items.ts'
import { findDraft, sellItemOf } from '../listing/drafts.ts'
import { findShippingClass } from '../master/shipping.ts'
import { defaultZipCodeOf } from '../places/addresses.ts'
import { findPlace } from '../places/zipCodes.ts'
import { carriesCategory } from './fittingClasses.ts'
import { suggestClassId } from './suggestClass.ts'

const Method = api.ListingDeliveryMethodType
const Operation = api.ListingUserOperationType
const { BUYER, SELLER } = api.ShippingPayer.Id
const { TEVI } = api.ShippingClass.ReservedId

/** All that the delivery section holds. It travels inside the state, so the backend keeps nothing between requests. */
export type Choice = {
  /** `label`: with a prepaid label. `own`: the seller ships on their own. */
  shipping: 'label' | 'own' | 'none'
  /**
   * Goes together with `shipping: 'label'` for both ways at once. With `'none'` it is true in
   * whatever `nextChoice` returns, since an item needs some way to travel.
   */
  isLocal: boolean
  /** Class and payer are remembered while they don't apply. */
  classId: number
  /**
   * What the seller picked, even while shipping on their own makes them the payer. The answer
   * overrides it then without losing it.
   */
  payerId: number
  suggestedClassId: number
  /** The class follows the suggestion until the seller chooses one. */
  followsSuggestion: boolean
  /**
   * Empty while unknown; `nextChoice` then takes the viewer's default address.
   */
  zipCode: string
}

type Request = api.PostShippingListingStateRequest
type Stored = {
  classId: number | null | undefined
  isSuggestedClass?: boolean
  isLocal: boolean
  payerId?: number
  zipCode?: string
}

/**
 * Holds just the two fields that a method decides. Spread over a choice they leave class and payer
 * alone, which is how both come back when the seller returns to a label.
 */
export const WAYS_OF_METHODS = new Map<api.ListingDeliveryMethodType, Pick<Choice, 'shipping' | 'isLocal'>>([
  [Method.LISTING_DELIVERY_METHOD_TYPE_STANDARD, { shipping: 'label', isLocal: false }],
  [Method.LISTING_DELIVERY_METHOD_TYPE_STANDARD_AND_LOCAL, { shipping: 'label', isLocal: true }],
  [Method.LISTING_DELIVERY_METHOD_TYPE_LOCAL, { shipping: 'none', isLocal: true }],
  [Method.LISTING_DELIVERY_METHOD_TYPE_TEVI, { shipping: 'own', isLocal: false }],
])

/**
 * A zip code that isn't found counts as not served.
 */
export const isServed = (zipCode: string) => !!findPlace(zipCode)?.isServed

/** Of the item or draft that the form was filled from, else what the form itself holds. */
function storedDelivery({ db, userId }: Viewer, request: Request): Stored {
  const { itemId, relistItemId, resellItemId, draftId } = request
  const draft = draftId ? findDraft(db, userId, draftId) : undefined
  if (draft) {
    // A draft whose class equals its suggestion goes on following the suggestion. One saved with
    // class 5 and suggestion 3 keeps 5.
    const item = sellItemOf(draft)
    const [classId] = item.shippingClassIds
    return {
      classId: item.isShippingTevi ? TEVI : classId,
      isSuggestedClass: classId === item.suggestedShippingClassIds[0],
      isLocal: item.localDeliveryPartnerIds.length > 0,
      payerId: item.shippingPayerId,
      zipCode: item.shippingZipCode,
    }
  }

  // Somebody who resells what they bought keeps only its shipping class.
  if (resellItemId) return { classId: getItem(db, resellItemId).shippingClassId || null, isLocal: false }

  if (itemId || relistItemId) {
    const item = getItem(db, itemId || relistItemId)
    if (item.sellerId !== userId) throw notYours('Only the seller can change this listing.')
    const { shippingClassId: classId, shippingPayerId: payerId, localPartnerId, zipCode } = item
    // An edit keeps the zip code of the item. A relisting leaves it out, so that the seller's
    // present default address is used.
    return { classId, payerId, isLocal: localPartnerId !== null, zipCode: itemId ? zipCode : undefined }
  }

  return { classId: request.selectedShippingClassIds[0], isLocal: request.selectedDeliveryPartnerIds.length > 0 }
}

/**
 * Turns what is stored into a full choice. No known class means local delivery only if that is on,
 * else a label with the suggested class. The seller is kept as payer just where a payer can be
 * chosen: for shipping on one's own without local delivery the choice starts with the buyer, and
 * that applies if the seller changes to a label later.
 */
function firstChoice(viewer: Viewer, request: Request): Choice {
  const { classId = null, isSuggestedClass = false, isLocal, payerId, zipCode = '' } = storedDelivery(viewer, request)
  const suggestedClassId = suggestClassId(request.suggestionSeeds)
  const known = findShippingClass(classId)
  return {
    shipping: classId === TEVI ? 'own' : !known && isLocal ? 'none' : 'label',
    isLocal,
    classId: known?.id ?? suggestedClassId,
    payerId: payerId === SELLER && (classId !== TEVI || isLocal) ? SELLER : BUYER,
    suggestedClassId,
    followsSuggestion: !known || isSuggestedClass,
    zipCode,
  }
}

/** The state as it was sent back, with the class that the seller has chosen on the form's own screens since. */
function heldChoice(state: api.ListingDeliveryFieldsState, [sentClassId]: number[]): Choice {
  const { standardShipping: standard, tevi, localDelivery, shippingPayer, shipsFrom } = state
  // Looks the class up anew, because the state comes back from the client. An id that isn't known
  // gives `undefined`, and the suggestion steps in.
  const knownId = (classes: api.ShippingClass[] = []) => findShippingClass(classes[0]?.id ?? null)?.id
  const suggestedClassId = knownId(standard?.suggestedShippingClasses) ?? suggestClassId(null)
  const held: Choice = {
    shipping: tevi?.isTeviEnabled ? 'own' : standard?.isStandardShippingEnabled ? 'label' : 'none',
    isLocal: !!localDelivery?.isLocalEnabled,
    classId: knownId(standard?.selectedShippingClasses) ?? suggestedClassId,
    payerId: shippingPayer?.options.find(({ isSelected }) => isSelected)?.shipingPayer?.id === SELLER ? SELLER : BUYER,
    suggestedClassId,
    followsSuggestion: !!standard?.isSuggestionApplied,
    zipCode: shipsFrom?.zipCode ?? '',
  }

  if (sentClassId === undefined) return held
  // Leaves `classId` as it was, so the former label is still there when the seller comes back to
  // it.
  if (sentClassId === TEVI) return { ...held, shipping: 'own' }
  if (!findShippingClass(sentClassId)) throw badInput('Please choose the shipping label again.')
  // The form sends the class of the last answer along each time, so the same id is no choice. With
  // class 2 held, a sent 2 goes on following the suggestion, while a sent 5 ends that.
  const followsSuggestion = held.followsSuggestion && sentClassId === held.classId
  return { ...held, shipping: 'label', classId: sentClassId, followsSuggestion }
}

/**
 * `ownZipCode` is the viewer's default address. Where there is none, the zip code of the choice
 * stays.
 */
function applyOperation(choice: Choice, request: Request, ownZipCode: string | undefined): Choice {
  switch (request.operation) {
    case Operation.LISTING_USER_OPERATION_SELECT_DELIVERY_METHOD: {
      const ways = WAYS_OF_METHODS.get(request.selectedDeliveryMethod)
      if (!ways) throw badInput('Choose how your item gets to the buyer.')
      return { ...choice, ...ways }
    }
    // The state is asked as well as the choice, because a class sent in the same request may
    // already have turned `own` into `label`. The seller saw no payer to choose on that screen, so
    // the one sent still doesn't count.
    case Operation.LISTING_USER_OPERATION_SELECT_SHIPPING_PAYER:
      // The form always sends a payer. Where the seller can't choose one, it counts for nothing.
      if (isPayerFixed(choice) || request.currentState?.shippingPayer?.isVisible === false) return choice
      return { ...choice, payerId: request.shippingPayer?.id === SELLER ? SELLER : BUYER }
    case Operation.LISTING_USER_OPERATION_CHANGE_ADDRESS:
      return { ...choice, zipCode: ownZipCode ?? choice.zipCode }
    // Can turn local delivery on but not off: closing the screen without a partner leaves it as it
    // was.
    case Operation.LISTING_USER_OPERATION_COMPLETE_LOCAL_CONFIG: {
      const isLocal = choice.isLocal || request.selectedDeliveryPartnerIds.length > 0
      return { ...choice, isLocal, zipCode: ownZipCode ?? choice.zipCode }
    }
    default:
      return choice
  }
}

/** Sellers who ship on their own pay for it. */
export const isPayerFixed = ({ shipping, isLocal }: Choice) => shipping === 'own' && !isLocal

export function nextChoice(viewer: Viewer, request: Request): Choice {
  const { currentState: state, selectedShippingClassIds, suggestionSeeds } = request
  const ownZipCode = defaultZipCodeOf(viewer.db, viewer.userId)
  // A state with `deliveryMethods` is one that this backend has answered with. Without it this is
  // the first request of the form.
  const before = state?.deliveryMethods ? heldChoice(state, selectedShippingClassIds) : firstChoice(viewer, request)
  const choice = applyOperation(before, request, ownZipCode)

  // Settled before `isLocal`, which depends on it.
  const zipCode = choice.zipCode || ownZipCode || ''
  const isLocal = choice.isLocal && isServed(zipCode)
  const suggestedClassId = suggestionSeeds ? suggestClassId(suggestionSeeds) : choice.suggestedClassId
  const chosen = findShippingClass(choice.classId)
  // Being unable to carry the category overrides even a class the seller chose. Media Mail chosen
  // for comics gives way once the category is cameras, and from then on the class follows the
  // suggestion again. Without seeds the category isn't checked.
  const isUnfit = suggestionSeeds && chosen && !carriesCategory(chosen, suggestionSeeds.categoryId)
  const followsSuggestion = choice.followsSuggestion || !!isUnfit
  return {
    ...choice,
    zipCode,
    isLocal,
    shipping: choice.shipping === 'none' && !isLocal ? 'label' : choice.shipping,
    suggestedClassId,
    followsSuggestion,
    classId: followsSuggestion ? suggestedClassId : choice.classId,
  }
}
