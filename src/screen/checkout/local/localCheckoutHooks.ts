import { useState } from 'react'
import { localOptionOf } from '@/core/checkout/checkoutState'
import {
  makeAreFurnitureDeliveryDetailsRequired,
  makeIsLocalFastCheckoutEnabled,
} from '@/core/checkout/deliverySelectors'
import type { FastCheckoutBuyerPreferences } from '@/core/checkout/localOption'
import { isStillAhead, MIN_NUMBER_OF_TIME_SLOTS } from '@/core/delivery/local/timeWindows'
import { useRedrawWithClock } from '@/core/format/useInterval'
import { useAskToDiscard } from '@/core/navigation/useAskToDiscard'
import { useCheckoutSelector, useCheckoutState } from '../checkoutHooks'

export const useLocalOption = () => useCheckoutState(localOptionOf)
export const useIsLocalFastCheckoutEnabled = () => useCheckoutSelector(makeIsLocalFastCheckoutEnabled)
export const useAreFurnitureDeliveryDetailsRequired = () => useCheckoutSelector(makeAreFurnitureDeliveryDetailsRequired)

/** A working copy of the buyer's choices. It follows the store until the first edit, and holds for one address. */
export function useBuyerPreferences() {
  const option = useLocalOption()
  const addressKey = useCheckoutState(({ localAddressKey }) => localAddressKey)
  const [edited, setEdited] = useState<{ addressKey?: string; preferences: Required<FastCheckoutBuyerPreferences> }>()
  useAskToDiscard(edited !== undefined, false)
  useRedrawWithClock()
  const held =
    edited && edited.addressKey === addressKey
      ? edited.preferences
      : {
          canDriverLeaveItemByDoor: option?.canDriverLeaveItemByDoor ?? true,
          deliveryNotes: option?.driverNotes ?? '',
          selectedTimeWindows: option?.selectedDeliverableTimeWindows ?? [],
        }
  // The times are asked for once, and a checkout may stay open overnight.
  const preferences = { ...held, selectedTimeWindows: held.selectedTimeWindows.filter(isStillAhead) }

  return {
    preferences,
    offeredWindows: option?.deliverableTimeWindows?.filter(isStillAhead),
    hasEnoughWindows:
      preferences.canDriverLeaveItemByDoor || preferences.selectedTimeWindows.length >= MIN_NUMBER_OF_TIME_SLOTS,
    change: (changes: Partial<typeof preferences>) =>
      setEdited({ addressKey, preferences: { ...preferences, ...changes } }),
  }
}
