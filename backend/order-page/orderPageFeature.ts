/*
 * Answers the order page request and gives the frame its due work, the telling of order news. The
 * route builds the viewer's view of the order, then runs the blocks in their page order. A block
 * appends its content to one of the lists in the shared contents and hands back kind and index,
 * from which the layout component is made. Layout and contents therefore only fit together when
 * they come from the same run.
 */
import { api } from '../../src/schema/api.ts'
import { warrantyPlansOf } from '../checkout/warranty.ts'
import { Refusal } from '../frame/refusal.ts'
import { type Feature, route } from '../frame/routing.ts'
import { now } from '../frame/time.ts'
import { findShippingClass } from '../master/shipping.ts'
import { isLost, listingOf } from '../orders/orders.ts'
import { getUser } from '../users/users.ts'
import * as blocks from './blocks.ts'
import { cancelBlock } from './cancelBlock.ts'
import { tellOrderNews } from './orderNews.ts'
import { type OrderView, viewOf } from './orderView.ts'
import { stepInWords } from './presentStep.ts'
import { receiptRoute } from './receipt.ts'
import { shippingBlock } from './shippingBlock.ts'
import { timeline } from './timeline.ts'

const { Kind } = api.OrderStatusComponent

type Contents = api.OrderStatusContents
type Block = (view: OrderView, contents: Contents) => { kind: api.OrderStatusComponent.Kind; index: number } | undefined

/**
 * Ties a list of the contents to a compose function that returns that list's element type, so a
 * mismatch between the two fails to compile. The excluded keys are not lists of content.
 */
const block =
  <List extends Exclude<keyof Contents, 'dataSet' | 'toJSON'>>(
    kind: api.OrderStatusComponent.Kind,
    list: List,
    compose: (view: OrderView) => Contents[List][number] | undefined,
  ): Block =>
  (view, contents) => {
    const content = compose(view)
    const entries: unknown[] = contents[list]
    // Nothing composed means nothing pushed, so the block leaves no gap in its list. push returns
    // the new length: a second banner makes it 2, so its index is 1.
    return content && { kind, index: entries.push(content) - 1 }
  }

/** From top to bottom, with a band between the groups that show anything. */
const GROUPS: Record<string, Block>[] = [
  {
    underpaid: block(Kind.Kind_BANNER, 'bannerContents', blocks.underpaidBanner),
    timeline: block(Kind.Kind_TIMELINE, 'timelineContents', timeline),
  },
  { shipping: block(Kind.Kind_SHIPPING, 'shippingContents', shippingBlock) },
  { user: block(Kind.Kind_USER, 'userContents', blocks.otherParty) },
  { items: block(Kind.Kind_ORDER, 'orderContents', blocks.bundledItems) },
  {
    summary: block(Kind.Kind_SUMMARY, 'summaryContents', blocks.summary),
    warranty: block(Kind.Kind_CTA, 'ctaContents', blocks.warranty),
    returnPickup: block(Kind.Kind_INQUIRY, 'inquiryContents', blocks.returnPickup),
    feedback: block(Kind.Kind_TEXT, 'textContents', blocks.feedbackLink),
  },
  { similar: block(Kind.Kind_ITEM_LIST, 'itemListContents', blocks.similarItems) },
  {
    invitation: block(Kind.Kind_BANNER, 'bannerContents', blocks.invitation),
    cancel: block(Kind.Kind_CANCEL, 'cancelContents', cancelBlock),
  },
]

/** The listing's detail as the order has it: its label's class, the IMEI for both parties, the warranty. */
function nameItems({ db, order, item, records, url }: OrderView) {
  // Has to come first, because the detail read on the next line is looked up in the same records.
  records.detailedItems([item, ...order.itemIds.map((id) => listingOf(db, id))])
  const detail = records.dataSet.itemDetails[item.id]
  if (!detail) return
  detail.imei = item.imei
  // A plan whose deadline is exactly now is dropped too.
  detail.warrantyPlans = warrantyPlansOf({ url }, item).filter(({ purchaseDeadline }) => purchaseDeadline > now())
  detail.shippingClass = findShippingClass(order.shippingClassId) ?? detail.shippingClass
}

export const orderPageFeature: Feature = {
  due: tellOrderNews,
  routes: [
    receiptRoute,

    route('GET /v1/order_status/item/{itemId}', api.GetOrderStatusResponse, (call) => {
      const view = viewOf(call, call.params.itemId)
      const { order } = view
      // The buyer still gets the page of a cancelled order. A seller gets it only for a lost one,
      // where the step may offer contact about the loss; otherwise the step's words become the
      // refusal's message.
      if (view.isSeller && order.state === 'cancelled' && !isLost(order)) {
        throw new Refusal(400, 'CANCELED_ORDER', stepInWords(view))
      }
      nameItems(view)

      const contents = new api.OrderStatusContents({ dataSet: view.records.dataSet })
      const components = GROUPS.flatMap((group, turn) => {
        const shown = Object.entries(group).flatMap(([id, compose]) => {
          const place = compose(view, contents)
          return place ? [new api.OrderStatusComponent({ id, ...place })] : []
        })
        // The first group and groups without content get no divider. If only the warranty of its
        // group shows, the divider's id is before-warranty.
        if (turn === 0 || !shown[0]) return shown
        const index = contents.dividerContents.push(new api.OrderStatusDividerContent()) - 1
        return [new api.OrderStatusComponent({ id: `before-${shown[0].id}`, kind: Kind.Kind_DIVIDER, index }), ...shown]
      })

      return {
        layout: new api.OrderStatusLayout({ components }),
        contents,
        orderId: String(order.id),
        buyerId: String(order.buyerId),
        sellerId: String(order.sellerId),
        self: new api.UserSelf({ email: getUser(call.db, call.requireUser()).email }),
        trueState: order.state,
        oracleState: order.way,
      }
    }),
  ],
}
