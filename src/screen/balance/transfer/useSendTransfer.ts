/*
 * Sends the confirmed transfer to the instant-pay or the direct-deposit endpoint and turns the
 * answer into a send status, a screen, a toast or an alert. A press moves the status from 'ready'
 * to 'sending' before the request starts; the answer then makes it 'sent', 'ready' again after a
 * refusal, or 'unknown'. The status lives in the store beside the active transfer, so a late
 * answer must first prove that its transfer is still the active one.
 */
import { useTranslation } from 'react-i18next'
import { refusalOf } from '@/core/api/apiError'
import { getBankAccount } from '@/core/api/endpoints/bankAccount'
import { getInstantPayCards, requestInstantPayTransfer } from '@/core/api/endpoints/instantPay'
import { getUserSales, getUserSalesHistory } from '@/core/api/endpoints/sales'
import { getTransferHistory, postDirectDepositRequest } from '@/core/api/endpoints/transfer'
import { errorResultOf } from '@/core/api/errorResult'
import { openRoute } from '@/core/navigation/openRoute'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { useAlert } from '@/core/ui/useAlert'
import { api } from '@/schema/api'
import {
  payout_balance_transfer_request_comp,
  payout_balance_transfer_request_err,
  payout_deposit_confirm_payout_transfer_balance_tap,
  payout_instant_pay_confirm_payout_confirm_tap,
} from '../payoutEvents'
import { DIRECT_DEPOSIT_FEE } from '../transferRules'
import {
  type ActiveTransfer,
  type SendStatus,
  selectActiveTransfer,
  selectSendStatus,
  updateSendStatus,
} from '../transferSlice'

export const openTransfers = () => openRoute('Balance', { screen: 'DepositHistory' })

/**
 * Direct deposit reads `account` and instant pay reads `card`. A missing one does not stop the
 * request: its fields are passed on as undefined.
 */
export type Destination = { account?: api.BankAccount | null; card?: api.InstantPayCard }

/** Sends the active transfer once at most: only the backend's own refusal allows another try. */
export function useSendTransfer(transfer: ActiveTransfer, { account, card }: Destination) {
  // Whether `transfer` is active is decided by reference, so it must be the very object held in
  // the store. With an equal copy, a press would return without sending.
  const { transferType, transferAmount } = transfer
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showAlert } = useAlert()
  const { showToast } = useToast()
  const store = useAppStore()
  const status = useAppSelector(selectSendStatus)
  const type = transferType === 'instant-pay' ? 'InstantPay' : 'DirectDeposit'

  // The user may have gone back and begun another transfer before the answer comes.
  const isActive = () => selectActiveTransfer(store.getState()) === transfer

  // Without the check, the answer to an earlier transfer would overwrite the 'ready' that a newer
  // one has just been given.
  function setStatus(next: SendStatus) {
    if (isActive()) dispatch(updateSendStatus(next))
  }

  function request() {
    if (type === 'InstantPay') {
      dispatch(payout_instant_pay_confirm_payout_confirm_tap.trackThunk())
      // The whole amount goes out, with the fee not taken off here.
      const data = new api.PostInstantPayTransferRequest({ requestedAmount: transferAmount })
      return dispatch(requestInstantPayTransfer({ data, cardId: card?.id }))
    }
    dispatch(payout_deposit_confirm_payout_transfer_balance_tap.trackThunk())
    const bill = new api.BillsRequest({
      // The backend works out by itself whether this fee is due.
      paymentFee: DIRECT_DEPOSIT_FEE,
      accountNumber: account?.accountNumber,
      branchId: account?.routingNumber,
      familyName: account?.holdersName,
      amountClaimed: transferAmount,
    })
    return dispatch(postDirectDepositRequest(bill))
  }

  /** The screen that the user has gone back to loaded before the payout. */
  function reloadBalance() {
    dispatch(getUserSales())
    dispatch(getUserSalesHistory())
    dispatch(getTransferHistory())
  }

  /** Another phone may have put a new one in place of the one on the screen. */
  function reloadDestination() {
    if (type === 'InstantPay') dispatch(getInstantPayCards())
    else dispatch(getBankAccount())
  }

  // The success screen opens only if this screen still has the focus; otherwise a toast tells the
  // news without pulling the user away from where they are.
  function onPaid() {
    setStatus('sent')
    dispatch(payout_balance_transfer_request_comp.trackThunk({ type, amount: transferAmount }))
    if (navigation.isFocused()) navigation.navigate('TransferSuccess')
    else showToast(t('transfer-balance:transfer-success.getting-paid'))
  }

  function onFailed(outcome: { payload: unknown }) {
    const isRefused = refusalOf(outcome) !== undefined
    setStatus(isRefused ? 'ready' : 'unknown')
    if (isRefused) reloadDestination()

    const errorMessage = errorResultOf(outcome)?.friendlyErrorMessage
    // The status is already set by now, so an outcome without a message still blocks or allows the
    // next try; it just shows and tracks nothing.
    if (errorMessage === undefined) return
    dispatch(payout_balance_transfer_request_err.trackThunk({ type, errorMessage }))
    if (isRefused) return showAlert({ title: t('common:error'), message: errorMessage })
    // The error's own text goes to the tracking event alone. The user gets a general text and a
    // way to the transfer history, where the outcome can be looked up.
    showAlert({
      title: t('transfer-balance:unknown-outcome.title'),
      message: t('transfer-balance:unknown-outcome.message'),
      dismissButton: { text: t('transfer-balance:see-transfers'), onPress: openTransfers },
      options: { cancelable: false },
    })
  }

  async function onPressConfirmTransfer() {
    // From the store: two presses can fall between two renders.
    if (!isActive() || selectSendStatus(store.getState()) !== 'ready') return
    // Dispatched before the first await, so a second press already reads 'sending' and returns.
    setStatus('sending')
    // A dispatched thunk resolves with its final action even on failure, so the result is read
    // from `meta` and not caught.
    const outcome = await request()
    const { meta } = outcome
    // An aborted request may have reached the backend, so it must not go back to 'ready'. It also
    // skips the reloads and the alert.
    if (meta.requestStatus === 'rejected' && meta.aborted) return setStatus('unknown')
    if (!navigation.isFocused()) reloadBalance()
    if (meta.requestStatus === 'fulfilled') onPaid()
    else onFailed(outcome)
  }

  return { status, onPressConfirmTransfer }
}
