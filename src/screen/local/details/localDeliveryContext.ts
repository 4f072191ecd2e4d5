import { createContext, useEffect, useEffectEvent } from 'react'
import type { PartnerAgreement } from '@/core/delivery/terms/usePartnerAgreement'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'
import type { LocalDeliveryDetailsArgs } from '../routes'
import type { AddressLoad } from '../useLoadForAddress'
import { selectDeliveryDetails } from './localDeliveryDetailsSlice'

export type LocalDeliveryData = { availableTimeWindows: api.TimeWindow[]; availableHelpers: api.LocalHelperInfo[] }

export type LocalDeliveryFlow = Omit<AddressLoad<unknown>, 'data'> & {
  args: LocalDeliveryDetailsArgs
  localDeliveryData?: LocalDeliveryData
  /** The data is that of the present address. */
  isReady: boolean
  agreement: PartnerAgreement
  complete: () => void
}

export const LocalDeliveryContext = createContext<LocalDeliveryFlow | undefined>(undefined)

export const useLocalDeliveryContext = createRequiredContextHook(LocalDeliveryContext, 'LocalDeliveryContext')

export function useStoredAnswers() {
  const { itemId } = useLocalDeliveryContext().args
  return useAppSelector((state) => selectDeliveryDetails(state, itemId)) ?? {}
}

/** A step that is left backwards keeps its answers too. */
export function useStoreOnLeaving(store: () => void) {
  const navigation = useAppNavigation()
  const onLeaving = useEffectEvent(store)
  // With the whole flow closing the step is no longer in front, and its answers may have been cleared on purpose.
  useEffect(() => navigation.addListener('beforeRemove', () => navigation.isFocused() && onLeaving()), [navigation])
}
