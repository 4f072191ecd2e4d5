import { api } from '../../src/schema/api.ts'
import type { AuthenticationVerdict } from '../authentication/authenticationFeature.ts'
import type { Writing } from '../chat/chatFeature.ts'
import type { ChatRow } from '../chat/chats.ts'
import type { ItemChange, ItemSearch, Listing } from '../items/itemControls.ts'
import type { ItemRow } from '../items/items.ts'
import type { IdVerdict } from '../kyc/governmentId.ts'
import type { OfferRow } from '../offers/offers.ts'
import type { OfferRulesChange, OfferWish } from '../offers/offersFeature.ts'
import type { OrderMove, OrderSearch, OrderWish } from '../orders/orderControls.ts'
import type { OrderRow } from '../orders/orders.ts'
import type { PayoutVerdict } from '../payouts/payoutsFeature.ts'
import type { TransferRow } from '../payouts/transfers.ts'
import type { Demand } from '../users/users.ts'
import type { EventFilter, FlagChoice, LoggedEvent } from './controlFeature.ts'
import type { Fault } from './faults.ts'
import type { OutboxMessage } from './outbox.ts'
import type { LoggedRequest, RequestFilter } from './requestLog.ts'

export { fingerprint } from '../frame/signing.ts'
export { SAMPLE_PASSWORD } from '../users/sampleUsers.ts'

/** The control page's buttons, for tests and journeys. Users are named by e-mail address; logs are oldest first. */
export function createControlClient(origin: string) {
  async function post<Output = void>(path: string, input: object = {}): Promise<Output> {
    const response = await fetch(`${origin}/dev/${path}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(input),
    })
    if (!response.ok) throw new Error(`/dev/${path} answered ${response.status}: ${await response.text()}`)
    return response.json()
  }

  return {
    /** For the controls that features bring. */
    post,

    addFault: (fault: Fault) => post('faults', fault),
    releaseAnswers: () => post('faults/release'),
    /** Also releases the answers that are held back. */
    clearFaults: () => post('faults/clear'),

    setMaintenance: (isOn: boolean) => post('maintenance', { isOn }),
    /** The next token, also that of `signIn`, has 59 minutes left. */
    shortenNextToken: () => post('short-token'),
    /** `overrides` replace the earlier ones. */
    setFlags: (choice: FlagChoice) => post('flags', choice),
    passTime: (seconds: number) => post('time', { seconds }),
    reset: () => post('reset'),

    /** A new session of a sample user, without the form. */
    async signIn(email: string) {
      const { token, user } = api.LoginResponse.fromObject(await post<object>('users/sign-in', { email }))
      if (!token || !user) throw new Error(`No session for ${email}`)
      return { token, user }
    },
    endSessions: (email: string) => post('users/end-sessions', { email }),
    /** Refuses the user's next call with this code, and their buying, selling or sending until it is lifted. */
    demand: (email: string, demand: Demand) => post('users/demand', { email, demand }),
    /** The user's PayPal and Venmo accounts must be connected again. */
    expirePaymentAccounts: (email: string) => post('payment/expire-accounts', { email }),
    decideOnId: (email: string, verdict: IdVerdict) => post('users/id-verdict', { email, verdict }),
    addFollowers: (email: string, count: number) => post('users/add-followers', { email, count }),
    liftDemands: (email: string) => post('users/lift-demands', { email }),

    findItems: (search: ItemSearch = {}) => post<ItemRow[]>('items/find', search),
    listItem: (listing: Listing) => post<ItemRow>('items/list', listing),
    changeItem: (change: ItemChange) => post<ItemRow>('items/change', change),
    decideOnAuthentication: (itemId: string, verdict: AuthenticationVerdict) =>
      post('authentications/verdict', { itemId, verdict }),

    /** The oldest first; of a bundle, by its first item. */
    findOffers: (itemId: string) => post<OfferRow[]>('offers', { itemId }),
    /** With the buyer's default address and method. The seller's rules answer at once. */
    makeOffer: (wish: OfferWish) => post<OfferRow>('offers/make', wish),
    setOfferRules: (change: OfferRulesChange) => post('offers/rules', change),

    /** The newest first. */
    findOrders: (search: OrderSearch = {}) =>
      post<(OrderRow & Pick<ItemRow, 'name' | 'attributes'>)[]>('orders', search),
    /** Buys with the buyer's default address and method, and plays both sides up to `state`. */
    placeOrder: (wish: OrderWish) => post<OrderRow>('orders/place', wish),
    moveOrder: (move: OrderMove) => post<OrderRow>('orders/move', move),
    /** `charged`: all that the user's payment methods have paid, less refunds. */
    wallet: (email: string) =>
      post<{ balance: number; credit: number; couponIds: number[]; charged: number }>('wallet', { email }),
    /** The newest first. */
    payouts: (email: string) => post<TransferRow[]>('payouts', { email }),
    decideOnPayout: (id: number, verdict: PayoutVerdict) => post('payouts/verdict', { id, verdict }),
    /** Fails, saying why, unless the market's money adds up. */
    async checkBooks() {
      const faults = await post<string[]>('books')
      if (faults.length > 0) throw new Error(`The books don’t balance:\n${faults.join('\n')}`)
    },

    writeMessages: (writing: Writing) => post<ChatRow>('chats/write', writing),

    outbox: (recipient?: string) => post<OutboxMessage[]>('outbox', { recipient }),
    requests: (filter?: RequestFilter) => post<LoggedRequest[]>('requests', filter),
    events: (filter?: EventFilter) => post<LoggedEvent[]>('events', filter),
    clearLogs: () => post('logs/clear'),
  }
}
