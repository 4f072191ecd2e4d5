import { useTranslation } from 'react-i18next'
import { useLogin } from '@/core/account/useLogin'
import type { ErrorHandler } from '@/core/api/errorResult'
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
import { listItem, updateListing } from '../operations/submitOperations'
import { selectForm } from '../state/listingSelectors'
import { applyListItemException, scrollToSectionItem } from '../state/listingSlice'
import type { ListItemException } from '../state/listingState'
import { useListingValidation } from './useListingValidation'

const { Code } = api.Error

const EXCEPTION_TYPES: Partial<Record<api.Error.Code, ListItemException['type']>> = {
  [Code.ITEM_BANNED]: 'item-banned',
  [Code.ITEM_WARNED]: 'item-warned',
  [Code.INFORM_NONCOMPLIANT]: 'seller-restricted',
}

function useHandleListItemError(): ErrorHandler {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const navigation = useAppNavigation()
  const { id, args, complete } = useListingContext()
  const showDialogOnError = useShowDialogOnError()
  const openAddresses = useOpenAddresses()

  function retryWithPaymentMethod() {
    if (!filterValidPaymentMethods(store.getState().entity.paymentMethods).some(isDefaultPaymentMethod)) return
    if (args.mode === 'edit') dispatch(updateListing(id), showDialogOnError())
    else dispatch(listItem(id), showDialogOnError())
  }

  function askForPaymentMethod(errorCode: api.Error.Code) {
    navigation.navigate('ListingPaymentMethodRequired', { errorCode })
    const stopListening = navigation.addListener('focus', () => {
      stopListening()
      runAfterNavigation(retryWithPaymentMethod)
    })
  }

  return (errorResult) => {
    const { code, message, callToAction } = errorResult.apiError?.error ?? new api.Error()
    const type = EXCEPTION_TYPES[code]
    if (type)
      dispatch(applyListItemException({ id, exception: { type, message, callToAction: callToAction ?? undefined } }))
    else if (code === Code.PAYMENT_METHOD_REQUIRED || code === Code.PAYMENT_METHOD_REQUIRED_NO_PAYPAL)
      askForPaymentMethod(code)
    else if (code === Code.INVALID_PARAMETER && !selectForm(store.getState(), { id })?.sellItem.shippingZipCode)
      showDialogOnError({
        primaryButtonProps: { title: t('listing:delivery.add-address'), onPress: openAddresses },
      })(errorResult)
    else showDialogOnError(code === Code.CONFLICT ? { onDismiss: complete } : {})(errorResult)
  }
}

export function useSubmitListing() {
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { id, args, complete } = useListingContext()
  const { login } = useLogin()
  const { showToast } = useToast()
  const { handleValidate } = useListingValidation()
  const handleError = useHandleListItemError()

  const update = async () => updateListing.fulfilled.match(await dispatch(updateListing(id), handleError))

  /** Without checks, for a form that has passed them. */
  async function send() {
    if (args.mode === 'new') return login(() => dispatch(listItem(id), handleError))
    if (await update()) leave()
  }

  function validate() {
    const fault = handleValidate()
    if (!fault) return true
    showToast(fault.message)
    dispatch(scrollToSectionItem({ id, sectionItem: { section: 'form', item: fault.item } }))
    return false
  }

  async function submit() {
    if (!validate()) return
    dispatch(sell_list_tap.trackThunk(id))
    await send()
  }

  /** Whether nothing in the edited form is left to save. */
  async function saveChanges() {
    return !selectForm(store.getState(), { id })?.userEdited || (validate() && (await update()))
  }

  /** An update may have brought an offer of authentication, which the form shows. */
  function leave() {
    if (!selectForm(store.getState(), { id })?.authentication) complete()
  }

  return { submit, send, saveChanges, leave }
}
