import { createContext, useState } from 'react'
import { hasLocalDeliveryUnavailableAddressError } from '@/core/delivery/local/addressError'
import { usePartnerAgreement } from '@/core/delivery/terms/usePartnerAgreement'
import { useAskToDiscard } from '@/core/navigation/useAskToDiscard'
import { useAppDispatch } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'
import { useBusyAction } from '@/util/useBusyAction'
import { fetchSellerLocalDeliveryDetails } from '../localOperations'
import { useShowPickupError } from '../useBookPickup'
import { useLoadForAddress } from '../useLoadForAddress'
import type { HandOver } from './pickupMethods'

const NO_HAND_OVER: HandOver = { driverNotes: '' }

/** Holds every choice, so that going back and forth between the steps loses none. */
export function useLocalScheduler(orderId: string, close: () => void) {
  const dispatch = useAppDispatch()
  const showError = useShowPickupError(close)
  const { data, ...load } = useLoadForAddress(() =>
    dispatch(fetchSellerLocalDeliveryDetails({ orderId }), (result) => {
      if (!hasLocalDeliveryUnavailableAddressError(result.apiError?.error)) showError(result)
    }),
  )
  const [window, updateSelectedDeliveryWindow] = useState<api.TimeWindow>()
  const [itemSize, setItemSize] = useState<api.LocalItemSize>()
  const [handOver, setHandOver] = useState(NO_HAND_OVER)
  const [booking, setBooking] = useState<api.PostLocalTransactionConfirmPickupTimeResponse>()
  const hasChosen = !!window || itemSize !== undefined || handOver !== NO_HAND_OVER
  const sending = useBusyAction()
  useAskToDiscard(hasChosen && !booking, sending.isBusy)
  const deliveryWindows = data?.availableTimeWindows ?? []
  const itemSizeOptions = data?.itemSizeOptions ?? []

  return {
    ...{ orderId, close, ...load },
    isReady: !load.isLoading && !load.failure,
    deliveryWindows,
    // By identity: times that were loaded anew have to be chosen anew.
    selectedDeliveryWindow: deliveryWindows.find((offered) => offered === window),
    updateSelectedDeliveryWindow,
    ...{ itemSizeOptions, skipItemSizeStep: itemSizeOptions.length === 0, itemSize, setItemSize },
    handOver,
    changeHandOver: (changes: Partial<HandOver>) => setHandOver((held) => ({ ...held, ...changes })),
    agreement: usePartnerAgreement(data?.partner),
    ...{ booking, setBooking, send: sending.run },
  }
}

export const LocalSchedulerContext = createContext<ReturnType<typeof useLocalScheduler> | undefined>(undefined)

export const useLocalSchedulerContext = createRequiredContextHook(LocalSchedulerContext, 'LocalSchedulerContext')
