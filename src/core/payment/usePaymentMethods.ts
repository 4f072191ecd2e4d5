import { getPaymentMethods } from '@/core/api/endpoints/payment'
import { doNothingOnError } from '@/core/api/errorHandlers'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { makeSelectPaymentMethods } from './paymentSelectors'

/** The user's methods for a `LoadableView`, the default one first. They load whenever the screen is shown. */
export function usePaymentMethods() {
  const isSignedIn = !!useAppSelector(selectCurrentUserID)
  const methods = useMemoizedAppSelector(makeSelectPaymentMethods)
  const load = useLoadable({
    select: (state) => state.payment.list,
    load: getPaymentMethods,
    isEnabled: isSignedIn,
    onError: doNothingOnError(),
  })
  return { ...load, data: load.data || !isSignedIn ? methods : undefined }
}
