import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import type { AutoApplyBalanceState } from '@/core/checkout/checkoutState'
import { type CheckoutBalanceDetails, makeSelectBalanceDetails } from '@/core/checkout/paymentSummary'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useCheckoutSelector, useCheckoutState } from '../checkoutHooks'

export const useCheckoutBalanceDetails = () => useCheckoutSelector(makeSelectBalanceDetails)

const isAutoApplyBalanceEligible = (state: AutoApplyBalanceState, appliedLastTime: boolean | undefined) =>
  (state === 'NOT_ATTEMPTED' || state === 'NEEDS_REAPPLY') && appliedLastTime !== false

function useIsAutoApplyBalanceEligible() {
  const appliedLastTime = useAppSelector((state) => state.checkout.appliedBalanceLastTransaction)
  return useCheckoutState(
    ({ currentStep, autoApplyBalanceState }) =>
      currentStep === 'inProgress' && isAutoApplyBalanceEligible(autoApplyBalanceState, appliedLastTime),
  )
}

/** Applies as much of the balance as the checkout can take, until the buyer makes a choice. */
export function useAutoApplyBalance() {
  const dispatch = useAppDispatch()
  const { id } = useCheckoutContext()
  const details = useCheckoutBalanceDetails()
  const isEligible = useIsAutoApplyBalanceEligible()
  const applied = useCheckoutState(({ userSelection }) => userSelection.appliedBalance)
  const balance = isEligible && details?.availableBalance ? details.maxConsumableBalance : undefined

  useEffect(() => {
    // The same amount again would open nothing, and the overlay that waits for the opening would stay.
    if (balance !== undefined && balance !== applied)
      dispatch(checkoutSlice.actions.applyBalance({ id, balance, isAutoApply: true }))
  }, [dispatch, id, balance, applied])
}

/** Lowers the applied amount when the account no longer holds it. */
export function useKeepBalanceCovered() {
  const dispatch = useAppDispatch()
  const { id } = useCheckoutContext()
  const details = useCheckoutBalanceDetails()
  const isOpen = useCheckoutState(({ currentStep }) => currentStep === 'inProgress')
  const isAutoApply = useCheckoutState(({ autoApplyBalanceState }) => autoApplyBalanceState !== 'REJECTED_BY_USER')
  const balance =
    isOpen && details && isInvalidBalanceAmount(details.consumeBalance, details)
      ? details.maxConsumableBalance
      : undefined

  useEffect(() => {
    if (balance !== undefined) dispatch(checkoutSlice.actions.applyBalance({ id, balance, isAutoApply }))
  }, [dispatch, id, balance, isAutoApply])
}

const isInvalidBalanceAmount = (balance: number | undefined, details: CheckoutBalanceDetails) =>
  balance !== undefined && balance > details.maxConsumableBalance

export function useBalanceValidationErrorString({ balance }: { balance: number | undefined }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const details = useCheckoutBalanceDetails()
  if (!details || !isInvalidBalanceAmount(balance, details)) return undefined
  return t('checkout:balance-apply.validation-error', { amount: formatCurrency(details.maxConsumableBalance) })
}
