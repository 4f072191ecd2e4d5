import { api } from '../../src/schema/api.ts'
import { linked, plain, styled } from '../frame/texts.ts'
import { isInProgress, type OrderState } from '../orders/orders.ts'
import { formatMoment } from '../orders/orderTexts.ts'
import type { OrderView } from './orderView.ts'
import { presentStep } from './presentStep.ts'

const State = api.OrderStatusTimelineState
const { Status_COMPLETED, Status_IN_PROGRESS, Status_UPCOMING } = State.Status
const { Color_PRIMARY, Color_LIGHT_GRAY } = api.DesignSystem.Color

const passed = (title: string, time: number, body?: string) =>
  new State({
    title: plain(title),
    bodyText: body === undefined ? undefined : plain(body),
    dateText: plain(formatMoment(time)),
    status: Status_COMPLETED,
    statusColor: Color_PRIMARY,
  })

const upcoming = (title: string) =>
  new State({ title: styled(title, 'H5', 'MEDIUM_GRAY'), status: Status_UPCOMING, statusColor: Color_LIGHT_GRAY })

function stepsToCome({ order, isSeller }: OrderView) {
  const rating = isSeller ? 'Rate the buyer and get paid' : 'Rate the seller'
  const titles: Partial<Record<OrderState, string[]>> = {
    paid: ['On its way', 'Delivered', rating],
    ready: ['On its way', 'Delivered', rating],
    shipped: ['Delivered', rating],
    delivered: isSeller ? [rating] : [],
    return_requested: ['Return on its way', 'Refund'],
    return_shipped: ['Refund'],
  }
  return titles[order.state] ?? []
}

export function timeline(view: OrderView) {
  const { order, isSeller } = view
  const { state, created, shipped, delivered, changed } = order
  const isOver = !isInProgress(order)
  const present = new State({
    ...presentStep(view),
    status: isOver ? Status_COMPLETED : Status_IN_PROGRESS,
    statusColor: Color_PRIMARY,
    dateText: state === 'paid' || state === 'delivered' ? undefined : plain(formatMoment(changed)),
    ...(state === 'completed' && {
      footerText: linked('View receipt', 'View receipt', ''),
      footerTextLinkActions: [new State.LinkAction({ kind: State.LinkAction.Kind.Kind_OPEN_RECEIPT })],
    }),
  })
  const states = [
    passed(isSeller ? 'Sold' : 'Order placed', created, view.item.name),
    ...(shipped !== null && state !== 'shipped' ? [passed('On its way', shipped)] : []),
    ...(delivered !== null ? [passed('Delivered', delivered)] : []),
    present,
    ...stepsToCome(view).map(upcoming),
  ]
  return new api.OrderStatusTimelineContent({ states })
}
