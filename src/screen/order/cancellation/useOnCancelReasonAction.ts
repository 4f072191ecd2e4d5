/*
 * Turns a chosen cancellation reason into its next step: the warning screen, or a dialog whose
 * answers cancel the order, request a cancellation or open the chat. `useStartCancellation` is the
 * entry point and skips the reasons screen when there is just one reason. The reasons screen uses
 * the same handler but passes `leave`, because there a modal has to be closed afterwards.
 */
import { requestCancelTransaction } from '@/core/api/endpoints/transaction'
import { openRoute } from '@/core/navigation/openRoute'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useDialog } from '@/design'
import { api } from '@/schema/api'
import { useOrder } from '../useOrder'
import { useOrderStatusCriticalAction } from '../useOrderStatusCriticalAction'
import { useCancelTransactionWithLoading } from './useCancelTransaction'

type Reason = api.OrderStatusCancelContent.Reason

const { Action, Dialog } = api.OrderStatusCancelContent.Reason
const { Kind } = Dialog.DialogAction

/**
 * Despite its name, `cancelActionButton` is the first entry of the given `kind`, which the caller
 * sets to the kind that closes the dialog. All entries of that kind are removed from
 * `actionButtons`, and the others keep their order.
 */
function filterCancelActionButton<Entry extends { kind: number }>(entries: Entry[], kind: Entry['kind']) {
  return {
    cancelActionButton: entries.find((entry) => entry.kind === kind),
    actionButtons: entries.filter((entry) => entry.kind !== kind),
  }
}

/** `leave` closes the modal that the reason was chosen in, where its work ends without a confirmation screen. */
export function useOnCancelReasonAction(leave?: () => void) {
  const navigation = useAppNavigation()
  const { showDialog } = useDialog()
  const { itemId, orderId, order, isSeller } = useOrder()
  const cancelTransaction = useCancelTransactionWithLoading()
  const runCriticalAction = useOrderStatusCriticalAction()

  // Carries out the answer pressed in the dialog. A closing answer matches none of the branches,
  // so nothing is sent and the order stays as it is.
  function perform(
    cancelReasonId: string,
    { kind, chatText }: api.OrderStatusCancelContent.Reason.Dialog.DialogAction,
  ) {
    if (kind === Kind.Kind_CANCEL) {
      cancelTransaction({ itemId, cancelReasonId, orderId, isSeller })
    } else if (kind === Kind.Kind_REQUEST_CANCEL) {
      const request = new api.PostTransactionCancelRequest({ cancelReasonId, orderId })
      // `leave` is tied to success, so after a failed request the reasons stay open for another
      // try.
      runCriticalAction({ thunkAction: requestCancelTransaction(request), onSuccess: leave })
    } else if (kind === Kind.Kind_CHAT) {
      const chatSource = api.TrackRequest.ChatSource.CHAT_SOURCE_ORDER_STATUS_CANCEL_DIALOG
      // The modal is left before the chat opens, so the chat is not stacked inside a modal that is
      // about to go.
      leave?.()
      openRoute('Chat', { itemId, guestId: order?.buyerId ?? '', chatSource, prefilledMessage: chatText })
    }
  }

  return ({ id: reasonId, action, dialog }: Reason) => {
    if (action === Action.Action_CANCEL_WARNING) {
      // From the reasons screen this moves within the cancellation stack that is already open;
      // from `useStartCancellation` it opens the stack at the warning.
      navigation.navigate('OrderCancellation', {
        screen: 'OrderCancellationWarning',
        params: { itemId, reasonId, orderId },
      })
    } else if (action === Action.Action_DIALOG && dialog) {
      const { actionButtons, cancelActionButton } = filterCancelActionButton(dialog.actions, Kind.Kind_CLOSE_DIALOG)
      // The closing answer goes last, so it does not take the primary place from a real action.
      // For example, [close, cancel] becomes [cancel, close]: cancel is primary and close
      // secondary. With one action and no closing answer the second slot is undefined, and the
      // `answer &&` guard leaves that button out.
      const [primaryButtonProps, secondaryButtonProps] = [...actionButtons, cancelActionButton].map(
        (answer) => answer && { title: answer.title, onPress: () => perform(reasonId, answer) },
      )
      showDialog({
        title: dialog.title?.string,
        bodyText: dialog.description?.string,
        primaryButtonProps,
        secondaryButtonProps,
      })
    }
  }
}

/** A single reason needs no choosing. */
export function useStartCancellation() {
  const navigation = useAppNavigation()
  const { itemId } = useOrder()
  const onCancelReasonAction = useOnCancelReasonAction()

  return (reasons: Reason[]) => {
    // An empty list also goes to the reasons screen; checking `reasons[0]` satisfies the type of
    // the call.
    if (reasons.length === 1 && reasons[0]) onCancelReasonAction(reasons[0])
    else navigation.navigate('OrderCancellation', { screen: 'OrderCancellationReasons', params: { itemId, reasons } })
  }
}
