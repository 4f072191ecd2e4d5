import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { refusalOf } from '@/core/api/apiError'
import { getOrderStatusDetails } from '@/core/api/endpoints/orderStatus'
import { toFriendlyErrorMessage } from '@/core/api/errorResult'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import { api } from '@/schema/api'
import { order_status_view } from './orderEvents'
import { useOrder } from './useOrder'

/** Tells of a load that failed. A canceled order has no page, so its alert leads back. */
export function useAlertLoadFailure() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { showAlert } = useAlert()

  return (message: string, code: api.Error.Code | undefined) => {
    function leave() {
      if (code === api.Error.Code.CANCELED_ORDER && navigation.isFocused()) navigation.goBack()
    }
    showAlert({ title: t('common:error'), message, dismissButton: { text: t('common:ok'), onPress: leave } })
  }
}

/** Gives the loader of the route's order. It reports its own failure and never rejects. */
export function useFetchOrderStatus() {
  const dispatch = useAppDispatch()
  const { itemId, track } = useOrder()
  const alertFailure = useAlertLoadFailure()
  const hasSentView = useRef(false)

  return async () => {
    const outcome = await dispatch(getOrderStatusDetails({ id: itemId }))
    if (getOrderStatusDetails.rejected.match(outcome)) {
      if (!outcome.meta.aborted) alertFailure(toFriendlyErrorMessage(outcome.payload), refusalOf(outcome)?.code)
    } else if (!hasSentView.current) {
      hasSentView.current = true
      track(order_status_view)
    }
  }
}
