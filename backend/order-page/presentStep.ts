/*
 * Turns an order's state into a title, a sentence and buttons for the side that looks at it. Two
 * tables, one for the seller and one for the buyer, map states to functions that compose a step
 * from the view; presentStep picks the function, drops the choices that don't apply and makes
 * buttons of the rest. The helpers above the tables word deadlines, reasons and refunds, so that
 * both sides read the same facts. stepInWords joins title and sentence for places without buttons.
 */
import { api, type Fields } from '../../src/schema/api.ts'
import { counted, plain } from '../frame/texts.ts'
import { DAY, now } from '../frame/time.ts'
import { isPrintFree } from '../labels/labelPicture.ts'
import { findShippingClass, longestTripOf, SHIPPING_PROTECTION } from '../master/shipping.ts'
import { classForWeight } from '../money/money.ts'
import { BUYER_REASONS, FAKE_REASON, NO_QUESTIONS_REASON } from '../orders/cancelRules.ts'
import { canExchangeLabel, payableClassIds } from '../orders/labels.ts'
import { canTakeStep, hasDroppedReturn } from '../orders/orderSteps.ts'
import { isLost, isReturnUnconfirmed, listingOf, type OrderState } from '../orders/orders.ts'
import { formatDay, formatMoment, isDayOver } from '../orders/orderTexts.ts'
import { returnAddressOf } from '../orders/returns.ts'
import { returnTicketOf } from '../orders/stepRoutes.ts'
import { promisedShipmentOf } from '../orders/todos.ts'
import { defaultAddressOf } from '../places/addresses.ts'
import { formatPrice } from '../wallet/wallet.ts'
import { RETURN_PAGE_PATH } from '../web/returnForm.ts'
import { cancelReasons } from './cancelBlock.ts'
import { contactUrlOf, isPhone, type OrderView, smallButton, trackingUrlOf } from './orderView.ts'

const { ActionButton } = api.OrderStatusTimelineState
const { DialogAction } = ActionButton.Dialog

/**
 * Takes the names from the enum's keys without their prefix, so a misspelled action in the tables
 * fails to compile. presentStep puts the prefix back.
 */
type ActionName = keyof typeof ActionButton.Action extends `Action_${infer Name}` ? Name : never
/**
 * Title, action and whatever else the action needs, such as a url, reasons or a dialog. The fields
 * are spread into the button last.
 */
type Choice = [title: string, action: ActionName, fields?: Fields<api.OrderStatusTimelineState.ActionButton>]
/** `isWaiting`: none of the choices is the thing to do now, so none is stressed. */
type Step = { title: string; body: string; choices?: (Choice | false)[]; isWaiting?: boolean }

/**
 * Makes the fields for a choice with the action DIALOG. The answer comes first, and the second
 * action just closes the dialog without changing the order.
 */
function asking(title: string, description: string, answer: Fields<InstanceType<typeof DialogAction>>) {
  const actions = [
    new DialogAction(answer),
    new DialogAction({ title: 'Go back', kind: DialogAction.Kind.Kind_CLOSE_DIALOG }),
  ]
  return { dialog: new ActionButton.Dialog({ title: plain(title), description: plain(description), actions }) }
}

/** When the order moves on by itself. */
const endOf = ({ order }: OrderView) => formatMoment(order.due ?? order.changed)
/**
 * The pickup's from and to are offsets from the order's creation, not moments. An order created at
 * 1000 with offsets 200 and 300 has its pickup from 1200 to 1300. Without a pickup both ends fall
 * on the creation.
 */
const pickupOf = ({ order: { created, pickup } }: OrderView) =>
  formatMoment(created + (pickup?.from ?? 0), created + (pickup?.to ?? 0))
/** Until then, the driver may still come. */
const isPickupOver = ({ order }: OrderView) => order.created + (order.pickup?.to ?? 0) <= now()

/**
 * Fits after “ship” or “drop the package off”: once the promised day is over it says “now” instead
 * of naming a day that has passed.
 */
function shipBy({ order }: OrderView) {
  const time = promisedShipmentOf(order)
  return isDayOver(time) ? 'now' : `by ${formatDay(time)}`
}

/**
 * The buyer's wording of the same promise. It keeps the day even when it is over, and changes the
 * tense instead.
 */
function shipmentPromise({ order, name }: OrderView) {
  const time = promisedShipmentOf(order)
  return `${name} ${isDayOver(time) ? 'should have shipped' : 'will ship'} by ${formatDay(time)}.`
}

/**
 * The seller and the buyer read about the same deadline, each with the outcome that matters to
 * them.
 */
const orCanceled = (view: OrderView) => `If it isn’t on its way by ${endOf(view)}, the order is canceled.`
const orRefunded = (view: OrderView) => `If it isn’t on its way by ${endOf(view)}, you get your money back.`
const ADD_TRACKING: Choice = ['Add tracking', 'OPEN_TEVI_TRACKING']
const tracking = (view: OrderView): Choice => ['Track package', 'WEB', { url: trackingUrlOf(view) }]

/** A label that the seller pays for and that allows less than the listed package weighs gets a warning first. */
function confirmShipment({ order, item }: OrderView): Choice {
  // Stays undefined when the class isn't found or has no weight range, and then there is no
  // warning.
  const limit = findShippingClass(order.shippingClassId)?.weightRange?.maxOunces
  // An unknown weight counts as 0, so it doesn't lead to a warning by itself.
  const ounces = item.packageOunces ?? 0
  // The warning needs all three: a label that can still be exchanged, a known limit, and a package
  // above it. With a limit of 16 ounces, a package of 16 passes and one of 17 is warned about.
  if (!canExchangeLabel(order) || limit === undefined || ounces <= limit)
    return ['It’s on its way', 'CONFIRM_SHIPMENT_MODAL']
  const availableShippingClassIds = payableClassIds(order)
  // The class that fits the weight is suggested only if it is among the payable ones. Otherwise
  // the list is empty and just the available classes are offered.
  const suggestedShippingClassIds = [classForWeight(ounces).id].filter((id) => availableShippingClassIds.includes(id))
  return [
    'It’s on its way',
    'UNDERWEIGHT_LABEL_WARNING_MODAL',
    { suggestedShippingClassIds, availableShippingClassIds },
  ]
}

/**
 * Counts from the order's last change: one day for a local delivery, the carrier's longest trip
 * otherwise. With a longest trip of 5 days, an order changed on the 3rd should arrive by the 8th,
 * and once that day is over the sentence turns to “should have arrived”.
 */
function arrivalOf({ order }: OrderView) {
  const isLocal = order.way === 'local'
  const time = order.changed + (isLocal ? 1 : longestTripOf(order.trackingCarrier)) * DAY
  if (isLocal && !isDayOver(time)) return 'The driver is bringing it now.'
  return `It should ${isDayOver(time) ? 'have arrived' : 'arrive'} by ${formatDay(time)}.`
}

/**
 * Shared by both sides, which differ in the lead and in what happens if the parcel is lost. ifLost
 * goes in the middle of a sentence, so it takes no capital and no full stop.
 */
const onItsWay = (view: OrderView, lead: string, ifLost: string): Step => ({
  title: 'On its way',
  body: `${lead} ${arrivalOf(view)} If it isn’t there by ${endOf(view)}, ${ifLost}.`,
  choices: [tracking(view)],
})

/** Why the buyer was refunded when neither side decided it. */
function reasonOf({ order, name, isSeller }: OrderView) {
  // The order of these checks matters: the particular causes come before the general ones. A lost
  // parcel would otherwise be described as an unanswered request or a late shipment if the order
  // also moved by itself.
  if (order.cancelReasonId === FAKE_REASON)
    return `Our experts found that ${order.itemIds.length > 1 ? 'one of the items' : 'the item'} isn’t authentic.`
  if (isLost(order)) return 'It got lost on the way.'
  // From here on only orders that moved by themselves have a reason. Undefined tells the callers
  // that one of the parties decided, and they word that themselves or leave it out.
  if (!order.isByItself) return undefined
  if (isReturnUnconfirmed(order)) return `${isSeller ? 'You' : name} didn’t confirm that the return arrived.`
  // The order left a request by itself, so the seller let the time run out. Both sides read the
  // same fact, worded from where they stand.
  if (order.stateBefore === 'cancel_requested' || order.stateBefore === 'return_requested') {
    return isSeller ? `You didn’t answer ${name}’s request.` : `${name} didn’t answer your request.`
  }
  return 'It didn’t leave in time.'
}

/** A bundle's listing ends with its order, so its items are found one by one again. */
function whereabouts({ db, order: { itemIds, state, stateBefore }, name }: OrderView) {
  // The order went from the request straight to returned, without a return shipment, so the item
  // stays with the buyer and its status says nothing of use here.
  if (state === 'returned' && stateBefore === 'return_requested') return ` ${name} doesn’t have to send it back.`
  const { ON_SALE, STOP } = api.Item.Status
  // Gives a sentence for the items with this status, or nothing if there are none. Of three items
  // with two on sale and one stopped, both sentences appear. The leading space lets them be strung
  // together after the refund sentence.
  const say = (status: api.Item.Status, where: string) => {
    const count = itemIds.filter((id) => listingOf(db, id).status === status).length
    if (count === 0) return ''
    // “Your item” is only for an order of one. In a bundle the count is named even when it is 1,
    // since the other items may be elsewhere.
    return ` ${itemIds.length === 1 ? 'Your item is' : `${counted(count, 'item')} ${count === 1 ? 'is' : 'are'}`} ${where}.`
  }
  return say(ON_SALE, 'for sale again') + say(STOP, 'inactive under “Listings”')
}

/** Sellers have to claim a loss: a parcel that was never sent looks the same. */
function adviceOnLoss({ order }: OrderView) {
  // An unconfirmed return is checked first because it gets its own advice, whichever way the order
  // was shipped.
  if (isReturnUnconfirmed(order)) return 'If the parcel never arrived, contact us about the loss.'
  if (!isLost(order)) return undefined
  // The seller's own shipping has no label from here, so there is no protection to look up.
  if (order.way === 'own') return 'Ask your carrier about its coverage.'
  const label = findShippingClass(order.shippingClassId)
  const protection = SHIPPING_PROTECTION.find(({ handlingType }) => handlingType === label?.handlingType)
  if (!protection) return 'Contact us about the loss.'
  // The cover never exceeds what the item was sold for: a price of 80 under a protection of 100
  // gives 80, a price of 150 gives 100.
  return `Your label covers up to ${formatPrice(Math.min(order.price, protection.amount))}. Contact us to claim it.`
}

/**
 * For the seller: the reason, the refund with the items' whereabouts, and the advice. Reason and
 * advice may be undefined and are filtered out, so no double spaces appear.
 */
const howItEnded = (view: OrderView) =>
  [reasonOf(view), `${view.name} has been refunded.${whereabouts(view)}`, adviceOnLoss(view)].filter(Boolean).join(' ')

const contact = (view: OrderView): Choice => ['Contact us', 'WEB', { url: contactUrlOf(view) }]

/**
 * A state without an entry has no step, and presentStep then returns no texts and no buttons. Both
 * tables cover the same eleven states, so a new state needs an entry in each.
 */
type Steps = Partial<Record<OrderState, (view: OrderView) => Step>>

/** A withdrawn request to cancel is the news, for a seller who holds on to the item. */
const leadOf = ({ order, name }: OrderView, usual = '') =>
  order.stateBefore === 'cancel_requested' ? `${name} is keeping the order. ` : usual

/**
 * What the seller reads. The entries are functions, so only the step of the current state is
 * composed.
 */
const SELLER_STEPS: Steps = {
  // All three variants are composed before the order's way picks one, so each must be able to
  // handle an order of any way. A new way needs a variant here.
  paid: (view) =>
    (
      ({
        carrier: {
          title: 'Create your label',
          body: `${leadOf(view, `${view.name} has paid. `)}Please ship ${shipBy(view)}. Without a label by ${endOf(view)}, the order is canceled.`,
          choices: [
            defaultAddressOf(view.db, view.order.sellerId)
              ? ['Create label', 'CREATE_LABEL']
              : ['Add your address', 'OPEN_ADDRESS'],
          ],
        },
        own: {
          title: 'Ship on your own',
          body: `${leadOf(view, `${view.name} has paid. `)}Ship ${shipBy(view)} and add the tracking number. ${orCanceled(view)}`,
          choices: [ADD_TRACKING, ['I can’t ship it', 'CANCEL_REASONS', { reasons: cancelReasons(view) }]],
        },
        local: {
          title: 'Schedule the pickup',
          body: `${leadOf(view, `${view.name} has paid. `)}Choose when the driver comes by. Without a pickup time by ${endOf(view)}, the order is canceled.`,
          choices: [['Schedule pickup', 'OPEN_LOCAL_SCHEDULER']],
        },
      }) satisfies Record<string, Step>
    )[view.order.way],
  // A local order is confirmed when the driver takes the item, the others when the package is
  // dropped off. In both cases confirmShipment decides whether the weight warning comes in
  // between.
  ready: (view) =>
    view.order.way === 'local'
      ? {
          title: 'Pickup planned',
          body: isPickupOver(view)
            ? `${leadOf(view)}The driver was due on ${pickupOf(view)}. If you’ve handed over the item, please confirm. ${orCanceled(view)}`
            : `${leadOf(view)}The driver comes on ${pickupOf(view)}. Confirm once the item is handed over.`,
          choices: [confirmShipment(view)],
        }
      : {
          title: 'Ship your package',
          body: `${leadOf(view, 'Your label is ready. ')}Please drop the package off ${shipBy(view)}. ${orCanceled(view)}`,
          choices: [
            confirmShipment(view),
            isPrintFree(findShippingClass(view.order.shippingClassId)) && ['Show QR code', 'QR_CODE_MODAL'],
            isPhone(view) && ['Prepare the phone', 'OPEN_IMEI'],
          ],
        },
  // Agreeing goes through a dialog, because it refunds the buyer. With a label or a local pickup
  // it is the only choice here.
  cancel_requested: (view) => ({
    title: `${view.name} asks to cancel`,
    body: `The reason: “${new Map(Object.entries(BUYER_REASONS)).get(view.order.cancelReasonId ?? '')}”. Please hold on to it for now. Unless it has already left, the order is canceled on ${endOf(view)}.`,
    choices: [
      [
        'Agree to cancel',
        'DIALOG',
        asking(
          'Cancel this order?',
          `${view.name} gets a full refund, and ${view.order.itemIds.length > 1 ? 'your items are' : 'your item is'} for sale again.`,
          {
            ...{ title: 'Cancel order', kind: DialogAction.Kind.Kind_CANCEL, cancelReasonId: NO_QUESTIONS_REASON },
          },
        ),
      ],
      // The parcel may have left already.
      view.order.way === 'own' && ADD_TRACKING,
    ],
  }),
  shipped: (view) => onItsWay(view, `${view.name}’s order is on its way.`, `${view.name} is refunded`),
  // It's the buyer's turn, so the seller gets no buttons.
  delivered: (view) => ({
    title: `Waiting for ${view.name}’s rating`,
    body: `${hasDroppedReturn(view.order) ? `${view.name} isn’t returning it.` : 'It’s been delivered.'} The buyer has until ${endOf(view)} to check it. If ${view.name} hasn’t rated by then, it’s your turn.`,
  }),
  buyer_rated: (view) => ({
    title: 'Rate the buyer',
    body: `${view.name} is keeping it. Leave your rating and ${formatPrice(view.order.earnings)} goes to your balance, by ${endOf(view)} at the latest.`,
    choices: [['Rate buyer', 'RATE_USER']],
  }),
  completed: ({ order }) => ({ title: 'Sale complete', body: `${formatPrice(order.earnings)} went to your balance.` }),
  // The state has two phases, told apart by the return address. Until it is set the seller is
  // asked to confirm one; afterwards the buyer has to act. What happens without an answer depends
  // on whether an address can be found anyway.
  return_requested: (view) =>
    view.order.returnAddress
      ? {
          title: 'Return approved',
          body: `${view.name} has the return label, and until ${endOf(view)} to send it back.`,
        }
      : {
          title: `${view.name} wants to return it`,
          body: `Confirm where it should go, and we’ll send the return label. If you don’t answer by ${endOf(view)}, ${
            returnAddressOf(view.db, view.order)
              ? 'we’ll use the address we have'
              : `${view.name} is refunded without sending it back`
          }.`,
          choices: [
            ['Confirm address', 'CONFIRM_RETURN_ADDRESS'],
            ['Change address', 'OPEN_ADDRESS'],
          ],
        },
  return_shipped: (view) => ({
    title: 'Return on its way',
    body: `Tell us when it has arrived, and ${view.name} gets the refund, by ${endOf(view)} at the latest. If it comes back damaged, contact us before you confirm.`,
    choices: [['It has arrived', 'RETURN_RECEIVED']],
  }),
  // Choices that don't apply are false and are filtered out before the first one is stressed. So
  // “View listing” becomes the main button when there is nothing to put up for sale.
  returned: (view) => ({
    title: view.order.isByItself ? 'Refunded' : 'Returned',
    body: howItEnded(view),
    choices: [
      // Without a return address the buyer has kept the item.
      view.order.returnAddress !== null &&
        view.item.status === api.Item.Status.STOP && ['Put up for sale', 'ACTIVATE_ITEM'],
      view.item.status !== api.Item.Status.CANCEL && ['View listing', 'OPEN_ITEM_DETAIL', { itemId: view.item.id }],
      isReturnUnconfirmed(view.order) && contact(view),
    ],
  }),
  // The route refuses this page to sellers unless the parcel was lost, but it uses these words as
  // the refusal's message.
  cancelled: (view) => ({
    title: 'This order was canceled',
    body: howItEnded(view),
    choices: [isLost(view.order) && view.order.way !== 'own' && contact(view)],
  }),
}

/**
 * Ends the buyer's side of an order. The amount is what the buyer paid in total, unlike the
 * earnings the seller reads about; with a total of 0 only the lead is shown.
 */
const refunded = (title: string, lead: string, { order: { total } }: OrderView): Step => ({
  title,
  // A coupon may have covered it all.
  body: total > 0 ? `${lead} ${formatPrice(total)} went back the way you paid.` : lead,
  choices: [['Keep shopping', 'OPEN_HOME_BUY']],
})

/**
 * What the buyer reads. While the seller has something to do, the steps mostly explain and name
 * the deadline.
 */
const BUYER_STEPS: Steps = {
  paid: (view) => ({
    title: 'Getting it ready',
    body:
      view.order.way === 'local'
        ? `${view.name} is choosing a pickup time. Without one by ${endOf(view)}, you get your money back.`
        : `${shipmentPromise(view)} If nothing happens by ${endOf(view)}, you get your money back.`,
  }),
  // Once the planned pickup has passed the wording changes to the past, since the order can stay
  // in this state until its deadline.
  ready: (view) => ({
    title: 'Getting it ready',
    body:
      view.order.way === 'local'
        ? `${isPickupOver(view) ? 'Pickup was planned for' : 'The driver picks it up on'} ${pickupOf(view)}. ${orRefunded(view)}`
        : `The label is ready. ${shipmentPromise(view)} ${orRefunded(view)}`,
  }),
  // Withdrawing is offered only while the order's step rules allow it. Messaging comes first but
  // stays unstressed, because the buyer is waiting.
  cancel_requested: (view) => ({
    title: 'You asked to cancel',
    body: `If ${view.name} agrees, or hasn’t answered by ${endOf(view)}, you get a full refund. If it’s already on its way, you’ll still get it.`,
    isWaiting: true,
    choices: [
      ['Message seller', 'MESSAGE_USER'],
      canTakeStep(view.order, 'withdrawCancel') && [
        'Withdraw request',
        'DIALOG',
        asking('Keep this order?', `The order goes ahead as planned.`, {
          ...{ title: 'Keep order', kind: DialogAction.Kind.Kind_UNDO_REQUEST_CANCEL },
        }),
      ],
    ],
  }),
  shipped: (view) => onItsWay(view, `${view.name} has sent your order.`, 'you get your money back'),
  // A dropped return can't be asked for again, so its button goes and the text turns to rating.
  // isByItself tells whether the time ran out or the buyer chose to keep the item. For phones the
  // rating button opens the IMEI step.
  delivered: (view) => ({
    title: 'Rate the seller',
    body: hasDroppedReturn(view.order)
      ? `${view.order.isByItself ? 'The time to send it back is over' : 'You’re keeping it'}. Please rate by ${endOf(view)}.`
      : `It’s been delivered. Is everything as described? You can ask for a return until ${endOf(view)}, or until you rate.`,
    choices: [
      ['Rate seller', isPhone(view) ? 'OPEN_IMEI' : 'RATE_USER'],
      !hasDroppedReturn(view.order) && [
        'Return it',
        'WEB',
        { url: view.url(`${RETURN_PAGE_PATH}#${returnTicketOf(view.db, view.order)}`) },
      ],
    ],
  }),
  // The order can come here without a rating, when the buyer's time runs out. The text then
  // neither thanks the buyer nor says “too”.
  buyer_rated: (view) => ({
    title: view.order.isByItself ? 'The time to rate is over' : 'Thanks for your rating',
    body: `The order is complete once ${view.name} has rated${view.order.isByItself ? '' : ' too'}, by ${endOf(view)} at the latest.`,
  }),
  completed: () => ({ title: 'Order complete', body: 'Enjoy your find!' }),
  // With a return address set, the label has been sent and the deadline is the buyer's; before
  // that it is the seller's. The return can be withdrawn in both phases.
  return_requested: (view) => ({
    title: view.order.returnAddress ? 'Send it back' : 'You asked for a return',
    body: view.order.returnAddress
      ? `We’ve emailed you the return label. ${view.order.way === 'local' ? 'Send it back, or book a pickup where available,' : 'Pack the item and drop it off'} by ${endOf(view)}.`
      : `You’ll get the return label once ${view.name} has confirmed the address${
          returnAddressOf(view.db, view.order)
            ? `, by ${endOf(view)} at the latest`
            : `. Without one by ${endOf(view)}, you get your money back`
        }.`,
    isWaiting: true,
    choices: [
      [
        'Withdraw return',
        'DIALOG',
        asking('Keep it?', 'Your return will be closed, and you can’t ask for another.', {
          ...{ title: 'Keep it', kind: DialogAction.Kind.Kind_UNDO_RETURN_REQUEST },
        }),
      ],
    ],
  }),
  return_shipped: (view) => ({
    title: 'Return on its way',
    body: `You get your refund once it reaches ${view.name}, by ${endOf(view)} at the latest.`,
  }),
  // A reason means that the refund came without the seller confirming the return, or after a
  // finding of the experts. Without one, the seller has the item back.
  returned: (view) => {
    const reason = reasonOf(view)
    return reason
      ? refunded('Refunded', reason, view)
      : refunded('Returned and refunded', `${view.name} has it back.`, view)
  },
  // Loss, a fake or a missed deadline take precedence. Only when reasonOf finds none does the text
  // say who canceled.
  cancelled: (view) =>
    refunded(
      'Order canceled',
      reasonOf(view) ??
        (view.order.cancelledBy === 'seller' ? `${view.name} had to cancel.` : 'It’s canceled as you asked.'),
      view,
    ),
}

/** Where the order stands, in words, and what this side can do about it. */
export function presentStep(view: OrderView) {
  // The side picks the table and the state picks the entry.
  const step = (view.isSeller ? SELLER_STEPS : BUYER_STEPS)[view.order.state]?.(view)
  const actionButtons = (step?.choices ?? [])
    .filter((choice) => choice !== false)
    .map(([title, action, fields], index) => {
      // The index counts the choices that are left after filtering, so the first one shown is
      // filled even if an earlier one was dropped. While waiting, all are outlined.
      const button = smallButton(title, index === 0 && !step?.isWaiting ? 'FILLED_PRIMARY' : 'OUTLINED_PRIMARY')
      return new ActionButton({ button, action: ActionButton.Action[`Action_${action}`], ...fields })
    })
  return { title: step && plain(step.title), bodyText: step && plain(step.body), actionButtons }
}

/** Title and sentence as one text, for example for a push. */
export function stepInWords(view: OrderView) {
  // Reads the plain strings out of the formatted texts, so the page, the news and the refusal to a
  // seller use the same wording.
  const { title, bodyText } = presentStep(view)
  return `${title?.string}. ${bodyText?.string}`
}
