/*
 * Sends the listing form to the server and deals with the answer. `submit` validates, tracks the
 * tap and sends; sending creates a new listing or updates the existing one, and an update can then
 * put the item on sale and close the form. Errors all pass through one handler, which stores an
 * exception for a dialog, asks for a payment method or address, or shows a plain error. The form
 * is read from the store at each step, because an awaited update may have changed it.
 */
import { useTranslation } from 'react-i18next'
import { useLogin } from '@/core/account/useLogin'
import type { ErrorResult } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useListingContext } from '@/core/listing/listingContext'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { filterValidPaymentMethods, isDefaultPaymentMethod } from '@/core/payment/paymentMethods'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { api } from '@/schema/api'
import { useOpenAddresses } from '../delivery/useOpenAddresses'
import { sell_list_tap } from '../listingEvents'
import { listItem, toggleActive, updateListing } from '../operations/submitOperations'
import { selectForm } from '../state/listingSelectors'
import { applyListItemException, scrollToSectionItem } from '../state/listingSlice'
import type { ListItemException } from '../state/listingState'
import { useListingValidation } from './useListingValidation'

const { Code } = api.Error

/**
 * Codes listed here are kept in the form's state as an exception; others yield undefined and fall
 * through to the remaining cases.
 */
const EXCEPTION_TYPES: Partial<Record<api.Error.Code, ListItemException['type']>> = {
  [Code.ITEM_BANNED]: 'item-banned',
  [Code.ITEM_WARNED]: 'item-warned',
  [Code.INFORM_NONCOMPLIANT]: 'seller-restricted',
}

function useHandleListItemError() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const navigation = useAppNavigation()
  const { id, args, complete } = useListingContext()
  const showDialogOnError = useShowDialogOnError()
  const openAddresses = useOpenAddresses()

  // Does nothing if the seller came back without a default payment method. Errors of the second
  // attempt go to a plain dialog, so it can't lead to the payment screen again by itself.
  async function retryWithPaymentMethod(finish: () => void) {
    if (!filterValidPaymentMethods(store.getState().entity.paymentMethods).some(isDefaultPaymentMethod)) return
    if (args.mode === 'new') dispatch(listItem(id), showDialogOnError())
    else if (updateListing.fulfilled.match(await dispatch(updateListing(id), showDialogOnError()))) finish()
  }

  function askForPaymentMethod(errorCode: api.Error.Code, finish: () => void) {
    navigation.navigate('ListingPaymentMethodRequired', { errorCode })
    // The listener removes itself on the first focus; otherwise each later return to the form
    // would send it again.
    const stopListening = navigation.addListener('focus', () => {
      stopListening()
      runAfterNavigation(() => retryWithPaymentMethod(finish))
    })
  }

  /** `finish` runs when the update succeeds after all, for example once a card has been added. */
  return (errorResult: ErrorResult, goesOnSale: boolean, finish: () => void, failureTitle?: string) => {
    // An error without an answer from the API gets an empty error object, so that the fields can
    // be read and the last branch shows the dialog.
    const { code, message, callToAction } = errorResult.apiError?.error ?? new api.Error()
    const type = EXCEPTION_TYPES[code]
    const exception = type && { type, message, callToAction: callToAction ?? undefined, goesOnSale }
    if (exception) dispatch(applyListItemException({ id, exception }))
    else if (code === Code.PAYMENT_METHOD_REQUIRED || code === Code.PAYMENT_METHOD_REQUIRED_NO_PAYPAL)
      askForPaymentMethod(code, finish)
    else if (code === Code.INVALID_PARAMETER && !selectForm(store.getState(), { id })?.sellItem.shippingZipCode)
      showDialogOnError({
        primaryButtonProps: { title: t('listing:delivery.add-address'), onPress: openAddresses },
      })(errorResult)
    else
      showDialogOnError({
        title: failureTitle,
        bodyText: args.mode === 'new' && errorResult.apiError?.isUnanswered ? t('listing:may-be-listed') : undefined,
        onDismiss: code === Code.CONFLICT ? complete : undefined,
      })(errorResult)
  }
}

export function useSubmitListing() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { id, args, complete } = useListingContext()
  const { login } = useLogin()
  const { showToast } = useToast()
  const { handleValidate } = useListingValidation()
  const handleError = useHandleListItemError()

  const showDialogOnError = useShowDialogOnError()

  // Resolves to whether the switch succeeded, so callers can stop on false; the error dialog has
  // been dealt with here.
  async function toggle() {
    const result = await dispatch(toggleActive(id), showDialogOnError({ title: t('common:error') }))
    return toggleActive.fulfilled.match(result)
  }

  /** An update may have brought an offer of authentication, which the form shows. A mandatory one precedes the sale. */
  async function finish(goesOnSale: boolean) {
    const authentication = selectForm(store.getState(), { id })?.authentication
    // With an optional authentication the item is switched and the form stays open to show the
    // offer. With a mandatory one the switch is skipped too. Without any, the item is switched and
    // the form closes. A failed switch leaves the form open.
    if (goesOnSale && !authentication?.isMandatory && !(await toggle())) return
    if (!authentication) complete()
  }

  // Both ways to success end in `finish`: directly, or through the error handler after a payment
  // method was added.
  async function update(goesOnSale: boolean, failureTitle?: string) {
    const onError = (error: ErrorResult) => handleError(error, goesOnSale, () => finish(goesOnSale), failureTitle)
    if (updateListing.fulfilled.match(await dispatch(updateListing(id), onError))) await finish(goesOnSale)
  }

  /** Without checks, for a form that has passed them. */
  async function send(goesOnSale = false) {
    // `goesOnSale` matters only for an existing item; a new listing passes false to the error
    // handler.
    if (args.mode === 'edit') return update(goesOnSale)
    login(() => dispatch(listItem(id), (error) => handleError(error, false, complete)))
  }

  // Not a silent check: a fault shows a toast and scrolls the form to the item concerned. A
  // failure title, if given, stands before the message in the same toast.
  function validate(failureTitle?: string) {
    const fault = handleValidate()
    if (!fault) return true
    showToast([failureTitle, fault.message].filter(Boolean).join(' '))
    dispatch(scrollToSectionItem({ id, sectionItem: { section: 'form', item: fault.item } }))
    return false
  }

  async function submit(goesOnSale = false) {
    if (!validate()) return
    dispatch(sell_list_tap.trackThunk(id))
    await send(goesOnSale)
  }

  async function saveAndLeave(goesOnSale: boolean, failureTitle?: string) {
    // An untouched form is neither validated nor sent, so old values that would fail today's
    // checks don't block a mere change of sale state.
    if (!selectForm(store.getState(), { id })?.userEdited) await finish(goesOnSale)
    else if (validate(failureTitle)) await update(goesOnSale, failureTitle)
  }

  return { submit, send, toggle, saveAndLeave }
}
