import { api, type Fields } from '../../src/schema/api.ts'
import { plain } from '../frame/texts.ts'
import { DAY, now } from '../frame/time.ts'
import { isPrintFree } from '../labels/labelPicture.ts'
import { findShippingClass, SHIPPING_CLASSES } from '../master/shipping.ts'
import { classForWeight } from '../money/money.ts'
import { BUYER_REASONS, NO_QUESTIONS_REASON } from '../orders/cancelRules.ts'
import { RATING_PERIOD } from '../orders/orderSteps.ts'
import type { OrderState } from '../orders/orders.ts'
import { formatDay, formatMoment } from '../orders/orderTexts.ts'
import { returnTicketOf } from '../orders/stepRoutes.ts'
import { defaultAddressOf } from '../places/addresses.ts'
import { formatPrice } from '../wallet/wallet.ts'
import { RETURN_PAGE_PATH } from '../web/returnForm.ts'
import { cancelReasons } from './cancelBlock.ts'
import { isPhone, type OrderView, smallButton, trackingUrlOf } from './orderView.ts'

const { ActionButton } = api.OrderStatusTimelineState
const { DialogAction } = ActionButton.Dialog

const DAYS_TO_SHIP = 3
const DAYS_IN_TRANSIT = 4

type ActionName = keyof typeof ActionButton.Action extends `Action_${infer Name}` ? Name : never
type Choice = [title: string, action: ActionName, fields?: Fields<api.OrderStatusTimelineState.ActionButton>]
/** `isWaiting`: none of the choices is the thing to do now, so none is stressed. */
type Step = { title: string; body: string; choices?: (Choice | false)[]; isWaiting?: boolean }

function asking(title: string, description: string, answer: Fields<InstanceType<typeof DialogAction>>) {
  const actions = [
    new DialogAction(answer),
    new DialogAction({ title: 'Go back', kind: DialogAction.Kind.Kind_CLOSE_DIALOG }),
  ]
  return { dialog: new ActionButton.Dialog({ title: plain(title), description: plain(description), actions }) }
}

const shipmentDue = ({ order }: OrderView) => order.created + DAYS_TO_SHIP * DAY
const shipBy = (view: OrderView) => formatDay(shipmentDue(view))
function shipmentPromise(view: OrderView) {
  const isDayOver = new Date(shipmentDue(view) * 1000).setHours(24, 0, 0, 0) <= now() * 1000
  return `${view.name} ${isDayOver ? 'should have shipped' : 'will ship'} by ${shipBy(view)}.`
}
const rateBy = ({ order }: OrderView) => formatDay(order.changed + RATING_PERIOD)
const pickupTime = ({ order }: OrderView) => formatMoment(order.created + (order.pickup?.from ?? 0))
const tracking = (view: OrderView): Choice => ['Track package', 'WEB', { url: trackingUrlOf(view) }]

/** A label that the seller pays for and that allows less than the listed package weighs gets a warning first. */
function confirmShipment({ order, item }: OrderView): Choice {
  const limit = findShippingClass(order.shippingClassId)?.weightRange?.maxOunces
  const ounces = item.packageOunces ?? 0
  if (!order.sellerPays || limit === undefined || ounces <= limit) return ['Confirm shipment', 'CONFIRM_SHIPMENT_MODAL']
  const suggestedShippingClassIds = [classForWeight(ounces).id]
  const availableShippingClassIds = SHIPPING_CLASSES.map(({ id }) => id)
  return [
    'Confirm shipment',
    'UNDERWEIGHT_LABEL_WARNING_MODAL',
    { suggestedShippingClassIds, availableShippingClassIds },
  ]
}

const onItsWay = (view: OrderView, lead: string): Step => ({
  title: 'On its way',
  body:
    view.order.way === 'local'
      ? `${lead} The driver is bringing it now.`
      : `${lead} It should arrive by ${formatDay(view.order.changed + DAYS_IN_TRANSIT * DAY)}.`,
  choices: [tracking(view)],
})

type Steps = Partial<Record<OrderState, (view: OrderView) => Step>>

const SELLER_STEPS: Steps = {
  paid: (view) =>
    (
      ({
        carrier: {
          title: 'Create your label',
          body: `${view.name} has paid. Please ship by ${shipBy(view)}.`,
          choices: [
            defaultAddressOf(view.db, view.order.sellerId)
              ? ['Create label', 'CREATE_LABEL']
              : ['Add your address', 'OPEN_ADDRESS'],
          ],
        },
        own: {
          title: 'Ship it your way',
          body: `${view.name} has paid. Ship by ${shipBy(view)} and add the tracking number.`,
          choices: [
            ['Add tracking', 'OPEN_TEVI_TRACKING'],
            ['I can’t ship it', 'CANCEL_REASONS', { reasons: cancelReasons(view) }],
          ],
        },
        local: {
          title: 'Schedule the pickup',
          body: `${view.name} has paid. Choose when the driver comes by.`,
          choices: [['Schedule pickup', 'OPEN_LOCAL_SCHEDULER']],
        },
      }) satisfies Record<string, Step>
    )[view.order.way],
  ready: (view) =>
    view.order.way === 'local'
      ? {
          title: 'Pickup planned',
          body: `The driver comes on ${pickupTime(view)}. Confirm once the item is handed over.`,
          choices: [confirmShipment(view)],
        }
      : {
          title: 'Ship your item',
          body: `Your label is ready. Please drop the package off by ${shipBy(view)}.`,
          choices: [
            confirmShipment(view),
            isPrintFree(findShippingClass(view.order.shippingClassId)) && ['Show QR code', 'QR_CODE_MODAL'],
            isPhone(view) && ['Prepare the phone', 'OPEN_IMEI'],
          ],
        },
  cancel_requested: ({ name, order }) => ({
    title: `${name} asks to cancel`,
    body: `The reason: “${new Map(Object.entries(BUYER_REASONS)).get(order.cancelReasonId ?? '')}”. Please don’t ship for now.`,
    choices: [
      [
        'Agree to cancel',
        'DIALOG',
        asking('Cancel this order?', `${name} gets a full refund, and your item goes back on sale.`, {
          ...{ title: 'Cancel order', kind: DialogAction.Kind.Kind_CANCEL, cancelReasonId: NO_QUESTIONS_REASON },
        }),
      ],
    ],
  }),
  shipped: (view) => onItsWay(view, `Your item is on its way to ${view.name}.`),
  delivered: (view) => ({
    title: `Waiting for ${view.name}’s rating`,
    body: `${view.name} has until ${rateBy(view)} to check the item. After that the rating comes by itself.`,
  }),
  buyer_rated: ({ name, order }) => ({
    title: 'Rate the buyer',
    body: `${name} is keeping the item. Leave your rating and ${formatPrice(order.earnings)} goes to your balance.`,
    choices: [['Rate buyer', 'RATE_USER']],
  }),
  completed: ({ order }) => ({ title: 'Sale complete', body: `${formatPrice(order.earnings)} went to your balance.` }),
  return_requested: ({ name, order }) =>
    order.returnAddress
      ? { title: 'Return approved', body: `${name} has the return label and will send the item back.` }
      : {
          title: `${name} wants to return it`,
          body: 'Confirm where the item should go, and we’ll send the return label.',
          choices: [
            ['Confirm address', 'CONFIRM_RETURN_ADDRESS'],
            ['Change address', 'OPEN_ADDRESS'],
          ],
        },
  return_shipped: ({ name }) => ({
    title: 'Return on its way',
    body: `Tell us when it has arrived, and ${name} gets the refund.`,
    choices: [['It has arrived', 'RETURN_RECEIVED']],
  }),
  returned: ({ name, item }) => ({
    title: 'Returned',
    body: `${name} has been refunded.`,
    choices: [
      item.status === api.Item.Status.STOP && ['Put on sale again', 'ACTIVATE_ITEM'],
      item.status !== api.Item.Status.CANCEL && ['View listing', 'OPEN_ITEM_DETAIL', { itemId: item.id }],
    ],
  }),
}

const refunded = (title: string, lead: string, { order }: OrderView): Step => ({
  title,
  body: `${lead} ${formatPrice(order.total)} went back the way you paid.`,
  choices: [['Keep shopping', 'OPEN_HOME_BUY']],
})

const BUYER_STEPS: Steps = {
  paid: (view) => ({
    title: 'Getting it ready',
    body: view.order.way === 'local' ? `${view.name} is choosing a pickup time.` : shipmentPromise(view),
  }),
  ready: (view) => ({
    title: 'Getting it ready',
    body:
      view.order.way === 'local'
        ? `The driver picks it up on ${pickupTime(view)}.`
        : `The label is ready. ${shipmentPromise(view)}`,
  }),
  cancel_requested: ({ name }) => ({
    title: 'You asked to cancel',
    body: `If ${name} agrees, you get a full refund.`,
    isWaiting: true,
    choices: [
      ['Message seller', 'MESSAGE_USER'],
      [
        'Withdraw request',
        'DIALOG',
        asking('Keep this order?', `${name} will ship it as planned.`, {
          ...{ title: 'Keep order', kind: DialogAction.Kind.Kind_UNDO_REQUEST_CANCEL },
        }),
      ],
    ],
  }),
  shipped: (view) => onItsWay(view, `${view.name} has sent your order.`),
  delivered: (view) => ({
    title: 'Rate the seller',
    body: `Is everything as described? You can ask for a return until ${rateBy(view)}.`,
    choices: [
      ['Rate seller', isPhone(view) ? 'OPEN_IMEI' : 'RATE_USER'],
      ['Return it', 'WEB', { url: view.url(`${RETURN_PAGE_PATH}#${returnTicketOf(view.db, view.order)}`) }],
    ],
  }),
  buyer_rated: ({ name }) => ({
    title: 'Thanks for your rating',
    body: `The order is complete once ${name} has rated too.`,
  }),
  completed: () => ({ title: 'Order complete', body: 'Enjoy your find!' }),
  return_requested: ({ name, order }) => ({
    title: order.returnAddress ? 'Send it back' : 'You asked for a return',
    body: order.returnAddress
      ? 'We’ve emailed you the return label. Pack the item and drop it off.'
      : `You’ll get the return label once ${name} has confirmed the address.`,
    isWaiting: true,
    choices: [
      [
        'Withdraw return',
        'DIALOG',
        asking('Keep the item?', 'Your return will be closed.', {
          ...{ title: 'Keep item', kind: DialogAction.Kind.Kind_UNDO_RETURN_REQUEST },
        }),
      ],
    ],
  }),
  return_shipped: ({ name }) => ({ title: 'Return on its way', body: `You get your refund once it reaches ${name}.` }),
  returned: (view) => refunded('Returned and refunded', `${view.name} has the item back.`, view),
  cancelled: (view) =>
    refunded(
      'Order canceled',
      view.order.cancelledBy === 'seller' ? `${view.name} had to cancel.` : 'It’s canceled as you asked.',
      view,
    ),
}

/** Where the order stands, in words, and what this side can do about it. */
export function presentStep(view: OrderView) {
  const step = (view.isSeller ? SELLER_STEPS : BUYER_STEPS)[view.order.state]?.(view)
  const actionButtons = (step?.choices ?? [])
    .filter((choice) => choice !== false)
    .map(([title, action, fields], index) => {
      const button = smallButton(title, index === 0 && !step?.isWaiting ? 'FILLED_PRIMARY' : 'OUTLINED_PRIMARY')
      return new ActionButton({ button, action: ActionButton.Action[`Action_${action}`], ...fields })
    })
  return { title: step && plain(step.title), bodyText: step && plain(step.body), actionButtons }
}
