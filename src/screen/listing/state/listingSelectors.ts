import { calculateEarning } from '@/core/item/itemPrices'
import { createAppSelector } from '@/core/store/createAppSelector'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { binarySearch } from '@/util/binarySearch'
import { illegalState, throwError } from '@/util/illegalState'
import { COLOR_FIELD_NAME, type ListingState } from './listingState'
import { isTitleValid } from './validators'

type Id = { id: string }
type ClassId = number | null | undefined

export const DraftValidationStatus = {
  INVALID_STATE: 'INVALID_STATE',
  VALID: 'VALID',
  TITLE_NOT_VALID: 'TITLE_NOT_VALID',
} as const

export const selectForm = (state: AppState, { id }: Id): ListingState | undefined => state.listing.state[id]

/** For operations, which have nothing to ask without their form. */
export const requireForm = (state: AppState, id: string) =>
  selectForm(state, { id }) ?? throwError(illegalState('listingSelectors.ts'))

const from =
  <Value>(pick: (form: ListingState) => Value) =>
  (state: AppState, props: Id) => {
    const form = selectForm(state, props)
    return form && pick(form)
  }

const selectPrice = from((form) => form.sellItem.price)
const selectPriceDropConfig = from((form) => form.smartPricing.config)
const selectDelivery = from((form) => form.deliveryFieldState)
const selectShippingClasses = (state: AppState) => state.entity.masterSet.shippingClasses

const findClass = (classes: api.ShippingClass[], id: ClassId) =>
  id === null || id === undefined ? undefined : binarySearch(classes, 'id', id)

/** Neither true nor false while the price or the configuration is missing. */
export const makeSelectIsSmartPricingAvailable = () =>
  createAppSelector(
    'makeSelectIsSmartPricingAvailable',
    [
      selectPriceDropConfig,
      (state: AppState, props: Id & { price?: number | null }) => props.price ?? selectPrice(state, props),
    ],
    (config, price) => (config && price !== undefined ? price > config.lowerExcludedItemPriceBound : undefined),
  )

/** The range may be empty. It never holds 0, which means that there is no floor. */
export const makeSelectSmartPricingFloorPriceRange = () =>
  createAppSelector(
    'makeSelectSmartPricingFloorPriceRange',
    [selectPriceDropConfig, (_: AppState, { price }: Id & { price: number }) => price],
    (config, price) => ({
      min: Math.max(config?.lowerExcludedItemPriceBound ?? 0, 1),
      max: config ? Math.floor((price * (100 - config.dropRatio)) / 10_000) * 100 : price,
    }),
  )

export const makeSelectSellingFees = () =>
  createAppSelector(
    'makeSelectSellingFees',
    [from((form) => form.salesFees), from((form) => form.deliveryFieldState?.shippingCostForSeller)],
    (salesFees, shippingFee = 0) => ({ salesFees, shippingFee }),
  )

const makeIsStandardShippingEnabled = () =>
  createAppSelector(
    'makeIsStandardShippingEnabled',
    [selectDelivery],
    (delivery) => !!delivery?.standardShipping?.isStandardShippingEnabled,
  )

const makeIsLocalDeliveryEnabled = () =>
  createAppSelector(
    'makeIsLocalDeliveryEnabled',
    [selectDelivery],
    (delivery) => !!delivery?.localDelivery?.isLocalEnabled,
  )

export const makeIsValidShippingCostSelected = () =>
  createAppSelector(
    'makeIsValidShippingCostSelected',
    [makeIsStandardShippingEnabled(), makeIsLocalDeliveryEnabled(), selectDelivery],
    (isStandard, isLocal, delivery) => (isStandard || isLocal) && (delivery?.shippingCostForSeller ?? 0) > 0,
  )

export const makeSelectYouEarn = () =>
  createAppSelector('makeSelectYouEarn', [selectPrice, makeSelectSellingFees()], (price, { salesFees, shippingFee }) =>
    salesFees && price !== undefined ? calculateEarning({ price, salesFees, shippingFee }) : undefined,
  )

export const makeDraftValidator = () =>
  createAppSelector('makeDraftValidator', [from((form) => form.sellItem.name)], (name) => {
    if (name === undefined) return DraftValidationStatus.INVALID_STATE
    return isTitleValid(name) ? DraftValidationStatus.VALID : DraftValidationStatus.TITLE_NOT_VALID
  })

export const makeSelectShippingClass = () =>
  createAppSelector('makeSelectShippingClass', [selectShippingClasses, (_: AppState, id: ClassId) => id], findClass)

export const makeIsUSPSEnvelopeShippingClassSelected = () =>
  createAppSelector(
    'makeIsUSPSEnvelopeShippingClassSelected',
    [makeSelectShippingClass()],
    (shippingClass) => shippingClass?.handlingType === api.ShippingHandlingType.FIRST_CLASS_ENVELOPE,
  )

export const makeSelectShippingProtection = () =>
  createAppSelector(
    'makeSelectShippingProtection',
    [
      (state: AppState) => state.entity.masterSet.shippingProtectionInfo,
      (_: AppState, handlingType: api.ShippingHandlingType) => handlingType,
    ],
    (protections, handlingType) => protections.find((entry) => entry.handlingType === handlingType)?.amount,
  )

/** In ounces: what the seller entered, else the most that the chosen class takes. */
export const makeSelectPackageWeight = () =>
  createAppSelector(
    'makeSelectPackageWeight',
    [
      from((form) => form.sellItem.packageWeight),
      from((form) => form.sellItem.shippingClassIds[0]),
      selectShippingClasses,
    ],
    (entered, classId, classes) => (entered ? entered.weight : findClass(classes, classId)?.weightRange?.maxOunces),
  )

export const makeShouldShowLocalOnboarding = () =>
  createAppSelector(
    'makeShouldShowLocalOnboarding',
    [selectDelivery, from((form) => form.hasLocalTutorialShown)],
    (delivery, hasShown) => !!delivery?.localDelivery?.showTutorial && !hasShown,
  )

export const makeSelectorIsColorSelectionHidden = () =>
  createAppSelector('makeSelectorIsColorSelectionHidden', [from((form) => form.fieldValues)], (fieldValues = []) =>
    fieldValues.some(({ field }) => field?.name === COLOR_FIELD_NAME),
  )

export const makeIsAuthenticateModalVisible = () =>
  createAppSelector('makeIsAuthenticateModalVisible', [from((form) => form.authentication)], (criteria) => !!criteria)
