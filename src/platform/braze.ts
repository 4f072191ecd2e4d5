/*
 * Serves content cards from a local feed and remembers which were viewed. `addListener` starts the
 * first refresh and repeats it on each return to the app. A refresh replaces `cards` and announces
 * the change, upon which listeners fetch the list with `getContentCards`. Viewed ids are kept
 * apart from the cards, in memory and in the key-value store, and are joined to them only when the
 * list is read.
 */
import { isEqual, noop } from '@/util/values'
import { keyValueStore } from './keyValueStore'
import { type Subscription, standInControl } from './stand-in/control'
import { onReturnToApp, readLocalFeed } from './stand-in/localFeed'
import { createStandIn } from './stand-in/standIn'

/** As the service describes its cards; it doesn't always keep to that, so readers validate them. */
export type ContentCard = {
  id: string
  type: string
  created: number
  updated?: number
  title?: string
  cardDescription?: string
  image?: string
  url?: string
  viewed?: boolean
  extras?: Record<string, string>
}

const VIEWED_KEY = 'standIn.viewedCards'

const standIn = createStandIn<{ inAppMessage: unknown; contentCardsUpdated: undefined }>('braze')

let cards: ContentCard[] = []
const viewedIds = new Set<string>()

/**
 * The event's name starts with the name given to `createStandIn`, which is how listeners added by
 * `standIn.on` hear it.
 */
const announceCards = () => standInControl.emit('braze.contentCardsUpdated')

async function refreshCards() {
  const received = await readLocalFeed<ContentCard[]>('/dev/cards')
  // Stored ids are loaded before the announcement, or listeners would read cards from an earlier
  // run as unviewed.
  for (const id of JSON.parse((await keyValueStore.get(VIEWED_KEY)) ?? '[]')) viewedIds.add(id)
  // A feed that brings nothing new announces nothing, which spares listeners a redraw at each
  // return.
  if (isEqual(received, cards)) return
  cards = received
  announceCards()
}

/**
 * Each call is reported, but only the first for an id is stored and announced: an impression and
 * then a click on 'b' make two reports and one announcement. If storing fails, the id still counts
 * as viewed until the app restarts.
 */
function logViewed(method: string, id: string) {
  standIn.tell(method, { id })
  if (viewedIds.has(id)) return
  viewedIds.add(id)
  keyValueStore.set(VIEWED_KEY, JSON.stringify([...viewedIds])).catch(noop)
  announceCards()
}

export const braze = {
  logCustomEvent: (name: string, properties: Record<string, unknown>) =>
    standIn.tell('logCustomEvent', { name, properties }),

  setAttributionData: (network: string, campaign: string, adGroup: string, creative: string) =>
    standIn.tell('setAttributionData', { network, campaign, adGroup, creative }),

  /** The link of the marketing message that opened the app. */
  getInitialURL: () => standIn.ask<string | undefined>('getInitialURL', undefined, { succeed: () => undefined }),

  subscribeToInAppMessage: (listener: () => void) => standIn.on('inAppMessage', listener),

  hideCurrentInAppMessage: () => standIn.tell('hideCurrentInAppMessage'),

  getContentCards: () =>
    standIn.ask<ContentCard[]>('getContentCards', undefined, {
      // The mark goes on a copy, so `cards` stays as received and can be compared with the next
      // feed. An entry that is null passes through unchanged.
      succeed: () => cards.map((card) => (viewedIds.has(card?.id) ? { ...card, viewed: true } : card)),
    }),

  requestContentCardsRefresh: () => standIn.ask('requestContentCardsRefresh', undefined, { succeed: refreshCards }),

  logContentCardImpression: (id: string) => logViewed('logContentCardImpression', id),

  logContentCardClicked: (id: string) => logViewed('logContentCardClicked', id),

  addListener(event: 'contentCardsUpdated', listener: () => void): Subscription {
    // The listener is in place before the refresh below, whose announcement it would otherwise
    // miss.
    const subscriptions = [standIn.on(event, listener), onReturnToApp(refreshCards)]
    // The service syncs by itself when a session begins; after a failure the next return tries again.
    refreshCards().catch(noop)
    return {
      remove() {
        for (const subscription of subscriptions) subscription.remove()
      },
    }
  },
}
