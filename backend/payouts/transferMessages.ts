import { api } from '../../src/schema/api.ts'
import { DAY } from '../frame/time.ts'
import { toInstantPayCard } from './payoutCards.ts'
import { DEPOSIT_DURATION, isUndoing, type TransferRow } from './transfers.ts'

const { TransferMethod: Method, TransferStatus: Status } = api

const STATES: Record<TransferRow['state'], { status: api.TransferStatus; displayMessage?: string }> = {
  pending: { status: Status.TransferStatus_PENDING, displayMessage: 'We send this to your bank within a day.' },
  processing: { status: Status.TransferStatus_WAIT, displayMessage: 'The money is on its way to your bank.' },
  done: { status: Status.TransferStatus_DONE },
  withdrawn: { status: Status.TransferStatus_SELF_CANCEL, displayMessage: 'The money is back in your balance.' },
  stopped: {
    status: Status.TransferStatus_CANCEL,
    displayMessage: 'We stopped this transfer. The money is back in your balance.',
  },
  declined: {
    status: Status.TransferStatus_FAILED,
    displayMessage: 'Your bank declined this transfer. The money is back in your balance.',
  },
  returned: {
    status: Status.TransferStatus_PAYOUT_REVERSED,
    displayMessage: 'Your bank sent this transfer back. The money is in your balance again.',
  },
}

const depositDetailsOf = ({ state, created, account }: TransferRow) =>
  new api.DirectDepositTransferDetails({
    transferDate: state === 'pending' || isUndoing(state) ? undefined : created + DAY,
    receivedDate: state === 'done' ? created + DEPOSIT_DURATION : undefined,
    isCancellable: state === 'pending',
    bankAccount: account && new api.BankAccount(account),
  })

export function toTransferHistory(transfer: TransferRow) {
  const { id, kind, state, amount, fee, card, created, updated } = transfer
  return new api.TransferHistory({
    ...STATES[state],
    id: String(id),
    created,
    updated,
    method: kind === 'deposit' ? Method.TransferMethod_DIRECT_DEPOSIT : Method.TransferMethod_INSTANT_PAY,
    requestedAmount: amount,
    payoutAmount: amount - fee,
    fee,
    directDepositDetails: kind === 'deposit' ? depositDetailsOf(transfer) : undefined,
    instantPayDetails: card && new api.InstantPayTransferDetails({ card: toInstantPayCard(card) }),
  })
}
