/*
 * Holds what the user has chosen and typed, has planTransfer judge it on every render, and on
 * request stores the transfer and opens the next step. Storing comes before navigation, since the
 * screens that follow work on the active transfer, and it also sets the send status back to
 * 'ready'.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { holdPresses } from '@/core/navigation/pressGuard'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useDialog } from '@/design'
import { getMaxAmount, mapAclException, type TransferType } from '../transferRules'
import { updateActiveTransfer } from '../transferSlice'
import { planTransfer, type TransferTerms } from './transferPlan'

export function useTransferForm(terms: TransferTerms) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showDialog } = useDialog()
  const [type, setType] = useState<TransferType>()
  // The wrapper tells an untouched field (no entry) from an emptied one (an entry without a
  // value), which must not jump back to the maximum.
  const [entry, setEntry] = useState<{ value?: number | null }>()
  const { balance, init } = terms
  const eligibility = init.instantPayEligibility

  // Until the user types, the field follows the most that the chosen kind can take.
  const value = entry ? entry.value : Math.max(0, getMaxAmount(type, eligibility, balance) ?? balance)
  // Null counts as 0 cents and gets a problem like any small amount; undefined stays missing and
  // gets none.
  const amount = value === null ? 0 : value
  const plan = planTransfer(terms, type, amount)

  function onTransferRequest() {
    if (!type || !navigation.isFocused()) return
    // The amount can be missing here, because a barred kind or a missing maximum allows the
    // request without one.
    dispatch(updateActiveTransfer({ transferType: type, transferAmount: amount ?? 0, transferFee: plan.fee }))
    function confirmAccount() {
      // Its button appears where this one is, and a second press would skip the check.
      holdPresses()
      navigation.push('BankAccountConfirm')
    }

    if (plan.isBarred) {
      navigation.navigate('UserSuspended', { suspendedReason: mapAclException(init.aclDetails) })
    } else if (type === 'instant-pay') {
      // Missing eligibility leads to the set-up too.
      navigation.navigate(
        eligibility?.isPrecheckVerified && eligibility.hasCards ? 'TransferSummary' : 'InstantPaySetup',
      )
    } else if (plan.fee === 0) {
      // From 1000 cents up there is no fee to announce; 999 costs 200, so the dialog comes first.
      confirmAccount()
    } else {
      showDialog({
        bodyText: t('transfer-balance:direct-deposit-fee-alert'),
        primaryButtonProps: { title: t('common:ok'), onPress: confirmAccount },
      })
    }
  }

  const changeValue = (typed?: number | null) => setEntry({ value: typed })
  return { ...plan, type, value, amount, setType, changeValue, onTransferRequest }
}
