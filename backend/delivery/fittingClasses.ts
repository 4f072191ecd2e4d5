import { api } from '../../src/schema/api.ts'
import { categoryPath } from '../master/categories.ts'
import { SHIPPING_CLASSES } from '../master/shipping.ts'

const { FIRST_CLASS_ENVELOPE, MEDIA_MAIL } = api.ShippingHandlingType

type Parcel = { ounces: number; inches: { length: number; width: number; height: number } | null; categoryId: number }

const CUBIC_INCHES_PER_POUND = 166
/** From the longest side to the shortest. */
const ENVELOPE_INCHES = [11.5, 6.125, 0.25]
const MEDIA_GROUPS = ['Books', 'Records']

const sidesOf = ({ inches }: Parcel) => (inches ? [inches.length, inches.width, inches.height] : [0, 0, 0])

/** What carriers bill a large package by. */
export const dimensionalOuncesOf = (parcel: Parcel) =>
  Math.ceil((sidesOf(parcel).reduce((volume, side) => volume * side) / CUBIC_INCHES_PER_POUND) * 16)

export const carriesCategory = ({ handlingType }: api.ShippingClass, categoryId: number) =>
  handlingType !== MEDIA_MAIL || categoryPath(categoryId).some(({ name }) => MEDIA_GROUPS.includes(name))

/** The cheapest first, since the app keeps only the first class of each carrier and handling type. */
export function fittingClasses(parcel: Parcel) {
  const sides = sidesOf(parcel).sort((a, b) => b - a)
  return SHIPPING_CLASSES.filter((known) => {
    const { handlingType, weightRange, requiresDimensions } = known
    const billed = requiresDimensions ? Math.max(parcel.ounces, dimensionalOuncesOf(parcel)) : parcel.ounces
    if (billed > (weightRange?.maxOunces ?? 0)) return false
    if (handlingType === FIRST_CLASS_ENVELOPE) return sides.every((inches, at) => inches <= (ENVELOPE_INCHES[at] ?? 0))
    return carriesCategory(known, parcel.categoryId)
  }).sort((a, b) => a.fee - b.fee)
}
