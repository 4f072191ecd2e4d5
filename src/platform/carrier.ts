/*
 * The carrier's name is read from the device only when `standIn` lets the request succeed.
 */
import { readCarrierName } from './device'
import { createStandIn } from './stand-in/standIn'

const standIn = createStandIn('carrier')

export const getCarrierNameAsync = () =>
  standIn.ask<string | null>('getCarrierName', undefined, { succeed: readCarrierName })
