import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { type Call, routeWithBody } from '../frame/routing.ts'
import type { OrderRow } from './orders.ts'
import { ownOrder } from './stepRoutes.ts'

const MAX_COMMENT_LENGTH = 500

// The app ticks the last one for a buyer who only writes a comment.
const REASONS = [
  'The seller didn’t have the item',
  'It took too long',
  'The seller didn’t answer',
  'I changed my mind',
  'Something else',
].map((reason, index) => new api.BuyerCancellationFeedbackReason({ id: index + 1, reason }))

export const FEEDBACK_TABLES = `
  CREATE TABLE cancel_feedback (orderId INTEGER PRIMARY KEY, reasonIds JSON NOT NULL, comment TEXT NOT NULL);`

export const hasCancelFeedback = (db: Database, { id }: OrderRow) =>
  db.number('SELECT count(*) FROM cancel_feedback WHERE orderId = ?', id) > 0

function cancelledOrder(call: Call, orderId: string) {
  const order = ownOrder(call, { orderId }, 'buyer')
  if (order.state !== 'cancelled') throw badInput('This order hasn’t been canceled.')
  return order
}

export const feedbackRoutes = [
  routeWithBody(
    'POST /v1/canceled_feedback/open',
    api.PostCancelFeedbackOpenRequest,
    api.PostCancelFeedbackOpenResponse,
    (call, { orderId }) => {
      cancelledOrder(call, orderId)
      return { feedbackDetails: new api.CancelFeedbackDetails({ reasons: REASONS }) }
    },
  ),

  routeWithBody('POST /v1/canceled_feedback/feedback', api.BuyerCancelFeedbackRequest, api.Empty, (call, request) => {
    const order = cancelledOrder(call, String(request.canceledTransactionEvidenceId))
    const { reasonIds, additionalMessage: comment } = request
    const areKnown = reasonIds.length > 0 && reasonIds.every((id) => REASONS.some((known) => known.id === id))
    if (!areKnown) throw badInput('Please choose at least one reason.')
    if (comment.length > MAX_COMMENT_LENGTH) throw badInput('A comment has at most 500 characters.')
    if (!hasCancelFeedback(call.db, order)) call.db.insert('cancel_feedback', { orderId: order.id, reasonIds, comment })
    return {}
  }),
]
