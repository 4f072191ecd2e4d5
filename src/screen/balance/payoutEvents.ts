/*
 * Defines the analytics events for the balance page and the payout flow, each bound to its event
 * id. Views and taps carry no data of their own, while the two request outcomes take a payload.
 */
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds as Ids } from '@/core/analytics/trackEventIds'

/**
 * Shared by both outcome events so that success and failure can be split by the same payout kind.
 */
type Payout = { type: 'InstantPay' | 'DirectDeposit' }

export const my_balance_page_view = createTrackEvent(Ids.MY_BALANCE_PAGE_VIEW)
export const payout_deposit_confirm_payout_view = createTrackEvent(Ids.PAYOUT_DEPOSIT_CONFIRM_PAYOUT_VIEW)
export const payout_deposit_confirm_payout_transfer_balance_tap = createTrackEvent(
  Ids.PAYOUT_DEPOSIT_CONFIRM_PAYOUT_TRANSFER_BALANCE_TAP,
)
export const payout_instant_pay_confirm_payout_view = createTrackEvent(Ids.PAYOUT_INSTANT_PAY_CONFIRM_PAYOUT_VIEW)
export const payout_instant_pay_confirm_payout_confirm_tap = createTrackEvent(
  Ids.PAYOUT_INSTANT_PAY_CONFIRM_PAYOUT_CONFIRM_TAP,
)

/**
 * The mapper copies the named fields one by one onto the request, so a field added to the payload
 * type is not sent until it is listed here as well.
 */
export const payout_balance_transfer_request_comp = createTrackEvent<Payout & { amount: number }>(
  Ids.PAYOUT_BALANCE_TRANSFER_REQUEST_COMP,
  (request, { type, amount }) => Object.assign(request, { type, amount }),
)

export const payout_balance_transfer_request_err = createTrackEvent<Payout & { errorMessage: string }>(
  Ids.PAYOUT_BALANCE_TRANSFER_REQUEST_ERR,
  (request, { type, errorMessage }) => Object.assign(request, { type, errorMessage }),
)
