import type { api } from '@/schema/api'
import {
  getDirectDepositFee,
  getMaxAmount,
  getMinimumExclusive,
  isValidTransferRequest,
  smallestInstantPay,
  type TransferType,
} from '../transferRules'

export type TransferTerms = {
  balance: number
  init: api.PostTransferInitResponse
  instantPay: api.InstantPayFeeResponse
}

/** The fee of a transfer, and what is wrong with its amount. `amount` is missing while the user types. */
export function planTransfer({ balance, init, instantPay }: TransferTerms, type?: TransferType, amount?: number) {
  const isInstant = type === 'instant-pay'
  const isBarred = !(isInstant ? init.isInstantPayEnabled : init.isDirectDepositEnabled)
  const maximum = getMaxAmount(type, init.instantPayEligibility, balance)
  const minimum = getMinimumExclusive(type, smallestInstantPay(instantPay) - 1)
  const fee = isInstant ? instantPay.fee : getDirectDepositFee(amount ?? 0)

  function problemOf(cents: number) {
    if (cents > balance) return { name: 'above-balance', limit: balance } as const
    if (!type || isBarred || maximum === undefined || isValidTransferRequest(type, maximum, cents, minimum))
      return undefined
    return maximum < balance && (cents > maximum || maximum <= minimum)
      ? ({ name: 'above-limit', limit: Math.max(0, maximum) } as const)
      : ({ name: 'too-small', limit: minimum + 1 } as const)
  }
  const problem = amount === undefined ? undefined : problemOf(amount)

  // The notice and the set-up must stay within reach whatever the amount.
  const leadsElsewhere = isBarred || maximum === undefined
  return { fee, problem, isBarred, canRequest: !!type && (leadsElsewhere || (amount !== undefined && !problem)) }
}
