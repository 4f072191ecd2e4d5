/*
 * Serves the item page in two parts and lets a seller stop, resume or delete a listing. For the
 * page, the item and the viewer become a visit, and composeSections runs each section over it to
 * fill the components and their contents. The first part carries the bars and a token for the
 * second, which holds the similar items. The status route runs its checks in a fixed order before
 * it changes anything.
 */
import { api } from '../../src/schema/api.ts'
import { requireFreeToSell } from '../authentication/checks.ts'
import { badInput, notFound, notYours } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { setItemStatus } from '../items/itemStatus.ts'
import { getItem, isDeleted, isSold, selectItems } from '../items/items.ts'
import { recordView } from '../items/views.ts'
import { requireGoodStanding } from '../users/standing.ts'
import { bottomBar, topBar } from './bars.ts'
import { composeSections, type Group, visitOf } from './composePage.ts'
import { priceSection } from './priceSection.ts'
import * as sections from './sections.ts'
import { relatedSearches, similarItems } from './similarItems.ts'

const { ON_SALE, STOP, CANCEL } = api.Item.Status
/**
 * The route tests just whether a page token is present, so any non-empty token gives the second
 * page.
 */
const SECOND_PAGE_TOKEN = 'similar'

/**
 * The order here is the order on the page. Each key becomes its component's id, and a band
 * separates the groups that show something.
 */
const FIRST_PAGE: Group[] = [
  { price: priceSection },
  { bundle: sections.bundle },
  {
    details: sections.details,
    authenticity: sections.authenticity,
    local: sections.localCheckout,
    request: sections.request,
  },
  { seller: sections.seller },
  { shipping: sections.shippingPayments },
  { meetup: sections.meetup },
  { comments: sections.comments },
]
const SECOND_PAGE: Group[] = [{ sellSimilar: sections.sellSimilar, relatedSearches }, { similarItems }]

export const itemPageFeature: Feature = {
  routes: [
    route('GET /v1/item/{id}/details', api.ItemDetailResponse, (call) => {
      const item = getItem(call.db, call.params.id)
      const visit = visitOf(call, item)

      if (call.query.get('pageToken')) {
        // False because this part continues a page: even its first group gets a band above it.
        const { components, contents } = composeSections(visit, SECOND_PAGE, false)
        return { layout: new api.ItemDetailLayout({ components }), contents, next: '' }
      }

      // Recorded after the second page has returned, so loading both parts counts as one view.
      recordView(call.db, call.userId, item)
      visit.records.detailedItems([item])
      const { components, contents } = composeSections(visit, FIRST_PAGE, true)
      const bars = { topBarComponent: topBar(visit), bottomBarComponent: bottomBar(visit) }
      return { layout: new api.ItemDetailLayout({ components, ...bars }), contents, next: SECOND_PAGE_TOKEN }
    }),

    routeWithBody(
      'PUT /v1/item/{id}/status',
      api.UpdateItemStatusRequest,
      api.UpdateItemStatusResponse,
      (call, { status }) => {
        const userId = call.requireUser()
        // An unknown id leaves item undefined, which the checks below have to allow for.
        const [item] = selectItems(call.db, 'WHERE id = ?', call.params.id)
        // A repeated deletion is done already.
        if (item?.sellerId === userId && item.status === CANCEL && status === CANCEL) return {}
        if (!item || isDeleted(item)) throw notFound('This item is no longer available.')
        if (item.sellerId !== userId) throw notYours('Only the seller can change this listing.')
        // Being sold or in trade comes about through an order, so a seller can't set those here.
        if (![ON_SALE, STOP, CANCEL].includes(status)) throw badInput('A listing can’t be given this status.')
        if (isSold(item)) throw badInput('This item has been sold, so its listing can’t be changed.')
        // These two checks apply to putting an item on sale. A seller who fails them can still
        // stop or delete the listing.
        if (status === ON_SALE) requireGoodStanding(call, userId, 'selling')
        if (status === ON_SALE) requireFreeToSell(call.db, item)
        setItemStatus(call.db, item, status)
        return {}
      },
    ),
  ],
}
