/*
 * Holds the limits and fees of both kinds of transfer, in cents, as functions without state. A
 * caller takes the maximum and the exclusive minimum from here and hands both to
 * isValidTransferRequest.
 */
import { api } from '@/schema/api'

export type TransferType = 'instant-pay' | 'direct-deposit'

/**
 * Exclusive: 200 is refused and 201 passes, which leaves one cent after a deposit fee of 200.
 */
const MINIMUM_EXCLUSIVE_AMOUNT = 200
export const DIRECT_DEPOSIT_FEE = 200
export const DIRECT_DEPOSIT_FEE_THRESHOLD = 1000

export const getDirectDepositFee = (amount: number) => (amount < DIRECT_DEPOSIT_FEE_THRESHOLD ? DIRECT_DEPOSIT_FEE : 0)

/** Below 0 when more than the instant-pay limit has been paid out. */
export const allowanceOf = ({ maxPayoutAmount, consumedPayoutAmount }: api.InstantPayEligibility) =>
  maxPayoutAmount - consumedPayoutAmount

export function getMaxAmount(
  type: TransferType | undefined,
  eligibility: api.InstantPayEligibility | null | undefined,
  available: number,
) {
  // With no kind chosen yet, the whole balance counts as the maximum.
  if (type !== 'instant-pay') return available
  // Can be negative: a limit of 100000 with 100500 paid out gives -500. Undefined means that the
  // eligibility is not known.
  return eligibility ? Math.min(available, allowanceOf(eligibility)) : undefined
}

/**
 * Callers pass one less than the smallest payout: 500 becomes 499, so that 500 itself passes.
 */
export const getMinimumExclusive = (type: TransferType | undefined, instantPayMinimum = MINIMUM_EXCLUSIVE_AMOUNT) =>
  type === 'instant-pay' ? instantPayMinimum : MINIMUM_EXCLUSIVE_AMOUNT

/** After the fee, at least a cent must be left. */
export const smallestInstantPay = ({ minPayout, fee }: api.InstantPayFeeResponse) =>
  Math.max(minPayout || MINIMUM_EXCLUSIVE_AMOUNT + 1, fee + 1)

/** The maximum binds instant pay only. */
export function isValidTransferRequest(
  type: TransferType | undefined,
  maximum: number | undefined,
  amount: number,
  minimum: number,
) {
  if (!type || amount <= minimum) return false
  return type !== 'instant-pay' || (maximum !== undefined && amount <= maximum)
}

export const mapAclException = (details?: api.TransferAclDetails | null) =>
  new api.UserSuspendedReason({
    subject: details?.subject,
    message: details?.displayMessage,
    helpCenterCategoryId: details?.categoryId,
    iconUrl: details?.helpCenterIcon,
    isArticle: details?.isArticle,
  })
