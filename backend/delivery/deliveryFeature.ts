/*
 * Binds the two shipping routes of the listing form to the functions behind them. The state route
 * works out the next choice and turns it into the answer, with the request going to both steps.
 * The other route checks weight and size, then lists the classes that fit the parcel together with
 * its dimensional weight.
 */
import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { type Feature, routeWithBody } from '../frame/routing.ts'
import { nextChoice } from './deliveryChoice.ts'
import { toDeliveryAnswer } from './deliveryState.ts'
import { dimensionalOuncesOf, fittingClasses } from './fittingClasses.ts'

const MAX_SIDE_INCHES = 108

function availableClasses({
  selectedWeight,
  selectedPackageDimension,
  categoryID,
}: api.GetAvailableShippingClassesRequest) {
  // Sides are optional and count as 0 when missing, so a seller can ask with the weight alone.
  const { length = 0, width = 0, height = 0 } = selectedPackageDimension ?? {}
  const parcel = { ounces: selectedWeight?.weight ?? 0, inches: { length, width, height }, categoryId: categoryID }
  // A missing weight has become 0 by now and is refused here as well.
  if (parcel.ounces <= 0) throw badInput('Enter the weight of your package.')
  // Stated as what is allowed, so that a negative side or `NaN` is refused along with one above
  // 108.
  if (![length, width, height].every((inches) => inches >= 0 && inches <= MAX_SIDE_INCHES))
    throw badInput(`No side of a package may be longer than ${MAX_SIDE_INCHES} inches.`)

  return {
    availableShippingClasses: fittingClasses(parcel),
    dimensionalWeight: new api.ShippingPackageWeight({
      unit: api.ShippingWeightUnit.OUNCE,
      weight: dimensionalOuncesOf(parcel),
    }),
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
