import { use } from 'react'
import { useTranslation } from 'react-i18next'
import { deletePaymentMethod, getPaymentMethods } from '@/core/api/endpoints/payment'
import { doNothingOnError } from '@/core/api/errorHandlers'
import type { ErrorHandler } from '@/core/api/errorResult'
import { CheckoutContext } from '@/core/checkout/checkoutContext'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import type { api } from '@/schema/api'

/** What the rows of the payment methods have in common. Outside a checkout its two steps do nothing. */
export function useMethodRow() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showAlert } = useAlert()
  const checkout = use(CheckoutContext)

  const alertOnError: ErrorHandler = ({ friendlyErrorMessage }) => {
    showAlert({ title: t('common:error'), message: friendlyErrorMessage })
    // The change may have been made all the same, or another phone has deleted the method.
    dispatch(getPaymentMethods(), doNothingOnError())
  }

  return {
    checkout,
    alertOnError,

    setPayLater(isSelected: boolean) {
      if (checkout) dispatch(checkoutSlice.actions.setDefaultPayLater({ id: checkout.id, isSelected }))
    },

    returnToCheckout() {
      if (checkout && navigation.isFocused()) navigation.navigate('Checkout')
    },

    deleteSaved: (method: api.PaymentMethod) => dispatch(deletePaymentMethod(method), alertOnError),
    askToDelete: (onDelete: () => void) =>
      showAlert({
        title: t('payment:delete-alert.title'),
        message: t('payment:delete-alert.body'),
        actionButtons: [{ text: t('common:delete'), style: 'destructive', onPress: onDelete }],
      }),
  }
}
