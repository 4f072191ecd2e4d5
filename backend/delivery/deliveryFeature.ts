import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { type Feature, routeWithBody } from '../frame/routing.ts'
import { categoryPath } from '../master/categories.ts'
import { SHIPPING_CLASSES } from '../master/shipping.ts'
import { nextChoice } from './deliveryChoice.ts'
import { toDeliveryAnswer } from './deliveryState.ts'

const { FIRST_CLASS_ENVELOPE, MEDIA_MAIL } = api.ShippingHandlingType

const CUBIC_INCHES_PER_POUND = 166
const MAX_SIDE_INCHES = 108
/** From the longest side to the shortest. */
const ENVELOPE_INCHES = [11.5, 6.125, 0.25]
const MEDIA_GROUPS = ['Books', 'Records']

/** The cheapest first, since the app keeps only the first class of each carrier and handling type. */
function availableClasses(request: api.GetAvailableShippingClassesRequest) {
  const ounces = request.selectedWeight?.weight ?? 0
  const { length = 0, width = 0, height = 0 } = request.selectedPackageDimension ?? {}
  const sides = [length, width, height].sort((a, b) => b - a)
  if (ounces <= 0) throw badInput('Enter the weight of your package.')
  if (!sides.every((inches) => inches >= 0 && inches <= MAX_SIDE_INCHES))
    throw badInput(`No side of a package may be longer than ${MAX_SIDE_INCHES} inches.`)
  const dimensionalOunces = Math.ceil(((length * width * height) / CUBIC_INCHES_PER_POUND) * 16)

  function fits({ handlingType, weightRange, requiresDimensions }: api.ShippingClass) {
    const billed = requiresDimensions ? Math.max(ounces, dimensionalOunces) : ounces
    if (billed > (weightRange?.maxOunces ?? 0)) return false
    if (handlingType === FIRST_CLASS_ENVELOPE) return sides.every((inches, at) => inches <= (ENVELOPE_INCHES[at] ?? 0))
    return (
      handlingType !== MEDIA_MAIL || categoryPath(request.categoryID).some(({ name }) => MEDIA_GROUPS.includes(name))
    )
  }

  return {
    availableShippingClasses: SHIPPING_CLASSES.filter(fits).sort((a, b) => a.fee - b.fee),
    dimensionalWeight: new api.ShippingPackageWeight({ unit: api.ShippingWeightUnit.OUNCE, weight: dimensionalOunces }),
  }
}

export const deliveryFeature: Feature = {
  routes: [
    routeWithBody(
      'POST /v1/shipping/listing/state',
      api.PostShippingListingStateRequest,
      api.PostShippingListingStateResponse,
      (call, request) => toDeliveryAnswer(call, nextChoice(call, request), request),
    ),
    routeWithBody(
      'POST /v1/shipping/available_shipping_classes',
      api.GetAvailableShippingClassesRequest,
      api.GetAvailableShippingClassesResponse,
      (_, request) => availableClasses(request),
    ),
  ],
}
