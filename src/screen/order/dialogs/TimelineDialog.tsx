import { undoRequestCancelTransaction, undoReturnTransaction } from '@/core/api/endpoints/transaction'
import { Dialog, DialogContent, TextButton, type TextButtonKind } from '@/design'
import { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { useCancelTransactionWithLoading } from '../cancellation/useCancelTransaction'
import {
  os_cta_accept_cancel,
  os_cta_cancel,
  os_cta_immediate_cancel,
  os_cta_withdraw_cancel,
  os_cta_withdraw_return,
} from '../orderEvents'
import { useOrder } from '../useOrder'
import { useOrderStatusCriticalAction } from '../useOrderStatusCriticalAction'
import type { ButtonDialogProps } from './useClosingDialog'

type DialogAction = api.OrderStatusTimelineState.ActionButton.Dialog.DialogAction

// A cancel reason's dialog has kinds of the same names with other numbers.
const { Kind } = api.OrderStatusTimelineState.ActionButton.Dialog.DialogAction

/** The seller agrees to a request, or the buyer cancels at once. */
const EXPECTED_REASON_ID = '12'

function useOnDialogAction() {
  const { itemId, orderId, isSeller, track } = useOrder()
  const cancelTransaction = useCancelTransactionWithLoading()
  const runCriticalAction = useOrderStatusCriticalAction()

  return ({ kind, cancelReasonId }: DialogAction) => {
    if (kind === Kind.Kind_CANCEL) {
      if (cancelReasonId === EXPECTED_REASON_ID) {
        track(isSeller ? os_cta_accept_cancel : os_cta_immediate_cancel)
      } else {
        track(os_cta_cancel)
        Logger.warn('os_cta_cancel Error', { cancelReasonId, isSeller })
      }
      cancelTransaction({ cancelReasonId, itemId, orderId, isSeller })
    } else if (kind === Kind.Kind_UNDO_REQUEST_CANCEL) {
      const thunkAction = undoRequestCancelTransaction(new api.PostTransactionCancelUndoRequest({ orderId }))
      runCriticalAction({ thunkAction, trackingThunk: os_cta_withdraw_cancel })
    } else if (kind === Kind.Kind_UNDO_RETURN_REQUEST) {
      const thunkAction = undoReturnTransaction(new api.PostTransactionReturnUndoRequest({ orderId }))
      runCriticalAction({ thunkAction, trackingThunk: os_cta_withdraw_return })
    }
  }
}

export function TimelineDialog({ button: { dialog }, visible, onCloseButtonPress }: ButtonDialogProps) {
  const onDialogAction = useOnDialogAction()

  function lastButton(isClosing: boolean, kind: TextButtonKind) {
    const action = dialog?.actions.findLast((action) => (action.kind === Kind.Kind_CLOSE_DIALOG) === isClosing)
    if (!action) return undefined
    const press = () => {
      onDialogAction(action)
      onCloseButtonPress()
    }
    return <TextButton kind={kind} title={action.title} onPress={press} />
  }

  return (
    <Dialog isVisible={visible} onCloseButtonPress={onCloseButtonPress}>
      <DialogContent
        title={dialog?.title?.string}
        bodyText={dialog?.description?.string}
        primaryButton={lastButton(false, 'filledPrimary')}
        secondaryButton={lastButton(true, 'text')}
      />
    </Dialog>
  )
}
