/*
 * Passes a finished track request on to the analytics, messaging, crash reporting and survey
 * services. Each sender picks what its service needs from the same request, so none of them may
 * change it. Senders are async functions, which turns even a synchronous throw into a rejection
 * that `trackThirdParty` can swallow; a new one must be async as well.
 */
import { convertPrice } from '@/core/format/numberHooks'
import { adjust } from '@/platform/adjust'
import { braze } from '@/platform/braze'
import { addBreadcrumb } from '@/platform/sentry'
import { SurveyState, sprig } from '@/platform/sprig'
import type { api } from '@/schema/api'
import { noop } from '@/util/values'
import { createThirdPartyParams } from './thirdPartyParams'
import { TrackEventIds } from './trackEventIds'
import { trackFirebase } from './trackFirebase'

type Sender = (request: api.TrackRequest, userId: string | undefined) => Promise<void>

/** Attribution only hears of conversions. */
const trackAdjust: Sender = async ({ eventId, price, items }) => {
  // Events that match no case resolve without a call.
  switch (eventId) {
    case TrackEventIds.BUY_COMP:
      return adjust.trackEvent(eventId, convertPrice(price))
    case TrackEventIds.CART_CHECKOUT_COMP:
      // The cart is summed before the conversion: items at 1200 and 800 make one event with
      // `convertPrice(2000)`.
      return adjust.trackEvent(eventId, convertPrice(items.reduce((sum, item) => sum + item.price, 0)))
    case TrackEventIds.APP_FIRST_LAUNCH:
    case TrackEventIds.REG_SIGNUP_COMP:
    case TrackEventIds.SELL_COMP:
      return adjust.trackEvent(eventId)
  }
}

const trackBraze: Sender = async (request) => braze.logCustomEvent(request.eventId, createThirdPartyParams(request))

const trackSentry: Sender = async (request) =>
  addBreadcrumb({ type: 'user', category: 'log', level: 'info', data: request.toJSON() })

const trackSprig: Sender = async (request, userId) => {
  const survey = await sprig.trackWithProperties(request.eventId, userId, createThirdPartyParams(request))
  if (survey === SurveyState.READY) sprig.presentSurvey()
}

const SENDERS: Sender[] = [trackFirebase, trackAdjust, trackBraze, trackSentry, trackSprig]

/** A service that fails loses its copy of the event and disturbs nobody else. */
export function trackThirdParty(request: api.TrackRequest, userId: string | undefined) {
  // The senders start in list order but aren't awaited, so a slow service holds up neither the
  // others nor the caller.
  for (const send of SENDERS) send(request, userId).catch(noop)
}
