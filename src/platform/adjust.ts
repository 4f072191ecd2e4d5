/*
 * Attribution and event tracking, with each call passed to `standIn` under its own name and the
 * answers coming back as events. `create` connects the attribution listener; the tracking listener
 * is added separately.
 */
import { createStandIn } from './stand-in/standIn'

export type Attribution = { network: string; campaign: string; adgroup: string; creative: string }

type Config = {
  appToken: string
  environment: 'production' | 'sandbox'
  delayStartSeconds?: number
  onAttribution: (attribution: Attribution) => void
}

const standIn = createStandIn<{ attribution: Attribution; trackingAuthorization: string }>('adjust')

export const adjust = {
  create({ environment, delayStartSeconds, onAttribution }: Config) {
    // Listening comes before `create` is told, so that an attribution which follows at once finds
    // its listener.
    standIn.on('attribution', onAttribution)
    standIn.tell('create', { environment, delayStartSeconds })
  },
  trackEvent: (name: string, revenue?: { value: number; currency: string }) =>
    standIn.tell('trackEvent', { name, revenue }),
  /** The user has answered the system's question whether the app may track them. */
  onTrackingAuthorization: (listener: (status: string) => void) => standIn.on('trackingAuthorization', listener),
  appWillOpenUrl: (url: string) => standIn.tell('appWillOpenUrl', { url }),
}
