import { api } from '../../src/schema/api.ts'
import { linked, plain } from '../frame/texts.ts'
import {
  BUYER_REASONS,
  cancelStatsOf,
  mayCancelAtOnce,
  NO_QUESTIONS_REASON,
  SELLER_REASONS,
} from '../orders/cancelRules.ts'
import { type OrderView, smallButton } from './orderView.ts'

const { Reason, LinkAction } = api.OrderStatusCancelContent
const { DialogAction } = Reason.Dialog
const { Kind_CANCEL, Kind_REQUEST_CANCEL, Kind_CHAT, Kind_CLOSE_DIALOG } = DialogAction.Kind

type Answer = { title: string; kind: api.OrderStatusCancelContent.Reason.Dialog.DialogAction.Kind; chatText?: string }

function asking(id: string, name: string, title: string, description: string, answer: Answer) {
  const actions = [new DialogAction(answer), new DialogAction({ title: 'Keep order', kind: Kind_CLOSE_DIALOG })]
  const dialog = new Reason.Dialog({ title: plain(title), description: plain(description), actions })
  return new Reason({ id, name, action: Reason.Action.Action_DIALOG, dialog })
}

export function cancelReasons({ db, order, isSeller, name }: OrderView) {
  const cancel = { title: 'Cancel order', kind: Kind_CANCEL }
  if (isSeller) {
    const chatText = `Hi ${name}, I need a few more days to ship your order. Is that okay?`
    const cancelAs = (id: '1' | '2' | '16') =>
      asking(id, SELLER_REASONS[id], 'Cancel this order?', `${name} gets a full refund.`, cancel)
    return [
      cancelStatsOf(db, order.sellerId).isHighCancellationSeller
        ? new Reason({ id: '1', name: SELLER_REASONS[1], action: Reason.Action.Action_CANCEL_WARNING })
        : cancelAs('1'),
      cancelAs('2'),
      // A local order ends with the last of the buyer's times, however willing they are to wait.
      order.way === 'local'
        ? cancelAs('16')
        : asking('3', SELLER_REASONS[3], `Ask ${name} first`, 'Most buyers are happy to wait a little if they know.', {
            ...{ title: 'Send a message', kind: Kind_CHAT, chatText },
          }),
    ]
  }
  if (mayCancelAtOnce(order)) {
    return [
      asking(
        NO_QUESTIONS_REASON,
        'I changed my mind',
        'Cancel this order?',
        'You get a full refund right away.',
        cancel,
      ),
    ]
  }
  const request = { title: 'Send request', kind: Kind_REQUEST_CANCEL }
  return Object.entries(BUYER_REASONS).map(([id, reason]) =>
    asking(id, reason, 'Ask to cancel?', `If ${name} agrees, you get a full refund.`, request),
  )
}

export function cancelBlock(view: OrderView) {
  const { order, isSeller, url } = view
  if (order.state !== 'paid' && order.state !== 'ready') return undefined
  const question = isSeller ? 'Need to cancel?' : 'Wrong address, or changed your mind?'
  return new api.OrderStatusCancelContent({
    ctaText: linked(`${question} See how canceling works`, 'See how canceling works', url('/help/article/251')),
    linkActions: [new LinkAction({ kind: LinkAction.Kind.Kind_WEB, url: url('/help/article/251') })],
    button: smallButton(isSeller || mayCancelAtOnce(order) ? 'Cancel order' : 'Ask to cancel', 'FILLED_GRAY'),
    reasons: cancelReasons(view),
  })
}
