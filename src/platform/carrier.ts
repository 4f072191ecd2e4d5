import { createStandIn } from './stand-in/standIn'

const standIn = createStandIn('carrier')

/** Null when the carrier cannot be told, as on every current iPhone and in a browser. */
export const getCarrierNameAsync = () =>
  standIn.ask<string | null>('getCarrierName', undefined, { succeed: () => null })
