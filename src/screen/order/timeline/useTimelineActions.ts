/*
 * Supplies the functions behind the timeline's buttons and links, keyed by action. Most of them
 * open a screen or a page; those that change the order go through useOrderStatusCriticalAction,
 * which reports errors and reloads. The return actions ask for confirmation first, and confirming
 * an address also loads the addresses before it can ask. Ids come from the route's order, and a
 * few values from the button itself.
 */
import { useTranslation } from 'react-i18next'
import { findDefaultAddress } from '@/core/address/addressSelectors'
import { getDeliverAddresses } from '@/core/api/endpoints/address'
import { confirmAddressReturnTransaction, receiveReturnTransaction } from '@/core/api/endpoints/transaction'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAddressFormat } from '@/core/format/contactHooks'
import { toggleActive } from '@/core/item/itemOperations'
import { useIsBulkyItem } from '@/core/item/itemSelectors'
import { resetToRootScreen } from '@/core/navigation/openRoute'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { useWeb } from '@/core/web/useWeb'
import { useDialog } from '@/design'
import { api } from '@/schema/api'
import { useStartCancellation } from '../cancellation/useOnCancelReasonAction'
import { useCreateLabelFlow } from '../label/useCreateLabelFlow'
import { os_cta_url } from '../orderEvents'
import { runOrderAction } from '../orderOperations'
import { useOrder } from '../useOrder'
import { useOrderStatusCriticalAction } from '../useOrderStatusCriticalAction'

const { Action } = api.OrderStatusTimelineState.ActionButton

/**
 * Gives a function that tracks a URL and then opens it. For "page?x=1#y" the event carries
 * "page?x=1", while the page gets the whole. The s flag lets the dot match line breaks too, so
 * nothing after the "#" stays in the event.
 */
export function useOpenTimelineURL() {
  const dispatch = useAppDispatch()
  const { openURL } = useWeb()
  const { itemId } = useOrder()
  return (url: string) => {
    // What follows "#" is meant for the page alone, and can be a ticket.
    dispatch(os_cta_url.trackThunk({ itemId, url: url.replace(/#.*/s, '') }))
    openURL(url)
  }
}

function useReturnActions() {
  const { t } = useTranslation()
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showDialog } = useDialog()
  const showDialogOnError = useShowDialogOnError()
  const addresses = useAddressFormat()
  const { orderId } = useOrder()
  const runCriticalAction = useOrderStatusCriticalAction()

  // Going back has no handler, so onPress runs only when the user confirms.
  const confirmFirst = (title: string, bodyText: string, onPress: () => void) =>
    showDialog({
      title,
      bodyText,
      primaryButtonProps: { title: t('common:confirm'), onPress },
      secondaryButtonProps: { title: t('common:go-back') },
    })

  // Loads the addresses, then asks the user to confirm the default one. The request is sent from
  // the dialog's confirm button. By then the run that loaded the addresses is over, so the
  // critical action starts a run of its own.
  async function confirmAddress() {
    const load = () => dispatch(getDeliverAddresses(), showDialogOnError({ title: t('common:error') }))
    const outcome = await dispatch(runOrderAction(orderId, load))
    // Stops when the run gave no outcome, when the load failed, which its handler has already
    // reported, or when the user has left the screen meanwhile. Without the focus check, a dialog
    // or a new screen would come up over whatever they are looking at now.
    if (!outcome || !getDeliverAddresses.fulfilled.match(outcome) || !navigation.isFocused()) return
    // Read from the store after the load. A value selected during render would still be the one
    // from before it.
    const address = findDefaultAddress(store.getState().entity.deliverAddresses)
    // With no default address there is nothing to confirm, so the user is sent to the list
    // instead.
    if (!address) return navigation.push('AddressList')
    const data = new api.PostTransactionReturnConfirmAddressRequest({ orderId, addressId: address.id })
    confirmFirst(t('order-status:return.address-title'), addresses.format(address), () =>
      runCriticalAction({ thunkAction: confirmAddressReturnTransaction({ data, address }) }),
    )
  }

  const confirmReceived = () =>
    confirmFirst(t('order-status:return.received-title'), t('order-status:return.received-body'), () =>
      runCriticalAction({
        thunkAction: receiveReturnTransaction(new api.PostTransactionReturnReceivedRequest({ orderId })),
      }),
    )

  return { confirmAddress, confirmReceived }
}

/** What the buttons without a dialog of their own do, by action. */
export function useTimelineActions(button: api.OrderStatusTimelineState.ActionButton): Record<number, () => unknown> {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { showToast } = useToast()
  // The hooks here run for every button, whatever its action, because the action is looked up only
  // on a press.
  const { itemId, orderId, order, isSeller } = useOrder()
  // Both are empty strings until the order has loaded.
  const { buyerId = '', sellerId = '' } = order ?? {}
  const isBulky = useIsBulkyItem(itemId)
  const openURL = useOpenTimelineURL()
  const returns = useReturnActions()
  const runCriticalAction = useOrderStatusCriticalAction()
  const startCancellation = useStartCancellation()
  const { initiateCreateLabelFlow } = useCreateLabelFlow()
  const chatSource = api.TrackRequest.ChatSource.CHAT_SOURCE_ORDER_STATUS_TIMELINE

  // An action missing here gives undefined, so callers need an optional call, as ActionButton
  // does.
  return {
    [Action.Action_WEB]: () => openURL(button.url),
    // The user to rate is the other side: a seller rates the buyer, a buyer the seller.
    [Action.Action_RATE_USER]: () =>
      navigation.push('Rating', { userId: isSeller ? buyerId : sellerId, itemId, isSeller }),
    // The guest of the chat is the buyer, also when the buyer is the one pressing.
    [Action.Action_MESSAGE_USER]: () => navigation.push('Chat', { itemId, guestId: buyerId, chatSource }),
    [Action.Action_CANCEL_REASONS]: () => startCancellation(button.reasons),
    // The dialog is taken from the first shipping content. It is undefined when the order hasn't
    // loaded or has no such content, and the flow starts without it.
    [Action.Action_CREATE_LABEL]: () =>
      initiateCreateLabelFlow({
        confirmationDialog: order?.contents.shippingContents[0]?.shippingLabelCreation?.confirmationDialog,
      }),
    [Action.Action_QR_CODE_MODAL]: () => navigation.push('ShippingQRCode', { itemId, isQrCode: true }),
    // Bulky items have a delivery screen of their own, opened in seller mode.
    [Action.Action_OPEN_LOCAL_SCHEDULER]: () =>
      isBulky
        ? navigation.navigate('LocalDeliveryDetails', { mode: 'seller', itemId, orderId })
        : navigation.navigate('LocalScheduler', { orderId, itemId }),
    [Action.Action_CONFIRM_RETURN_ADDRESS]: returns.confirmAddress,
    [Action.Action_RETURN_RECEIVED]: returns.confirmReceived,
    [Action.Action_OPEN_ADDRESS]: () => navigation.push('AddressList'),
    [Action.Action_ACTIVATE_ITEM]: () =>
      runCriticalAction({
        thunkAction: toggleActive({ itemId, isDeactivated: true }),
        // Shown only if the change succeeded; a failure gets the error dialog of the critical
        // action.
        onSuccess: () => showToast(t('selling:item-activated')),
      }),
    // Uses || and not ??, so that an empty id on the button also falls back to the order's item.
    [Action.Action_OPEN_ITEM_DETAIL]: () => navigation.push('ItemDetail', { itemId: button.itemId || itemId }),
    [Action.Action_OPEN_HOME_BUY]: () => resetToRootScreen(),
  }
}
