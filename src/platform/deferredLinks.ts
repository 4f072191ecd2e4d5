import { createStandIn } from './stand-in/standIn'

const standIn = createStandIn('deferredLinks')

/** The link of the advertisement from which the app was installed. */
export const fetchDeferredAppLink = () =>
  standIn.ask<string | undefined>('fetchDeferredAppLink', undefined, { succeed: () => undefined })
