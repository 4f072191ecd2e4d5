/*
 * Combines the stored agreement with the user's tick into one answer, isAgreed, plus what a
 * checkbox needs. An effect loads the stored value into the store, and the tick lives in local
 * state until remember writes the agreement. No partner, or one without required terms, yields
 * isAgreed alone, so callers must expect terms and remember to be absent.
 */
import { useEffect, useMemo, useState } from 'react'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { partnerHasRequiredTos } from '@/core/checkout/deliverySelectors'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { getLocalPartnerToS, setLocalPartnerToS } from './localSlice'

const local_tos_accepted = createTrackEvent<{ localDeliveryPartnerName: string }>(
  TrackEventIds.LOCAL_TOS_ACCEPTED,
  (request, { localDeliveryPartnerName }) => {
    request.svalue = localDeliveryPartnerName
  },
)

export type PartnerAgreement = ReturnType<typeof usePartnerAgreement>

/** The tick for a partner's terms. It starts from the stored agreement, and holds for that partner alone. */
export function usePartnerAgreement(partner: api.LocalDeliveryPartner | null | undefined) {
  const dispatch = useAppDispatch()
  const isStored = useAppSelector(({ local }) => !!partner && !!local.localPartnerTos[partner.id]?.agreement)
  const [ticks, setTicks] = useState<Record<number, boolean>>({})

  useEffect(() => {
    if (partner) dispatch(getLocalPartnerToS({ localDeliveryPartner: partner }))
  }, [dispatch, partner])

  return useMemo(() => {
    if (!partner || !partnerHasRequiredTos(partner)) return { isAgreed: true }
    // A tick beats the stored value even when it is false: stored true and then unticked gives
    // false. Without a tick the box follows the store, also when the read ends late.
    const isChecked = ticks[partner.id] ?? isStored
    return {
      isAgreed: isChecked,
      /** For `CheckoutLocalTos`. */
      terms: { partner, isChecked, onChange: (tick: boolean) => setTicks({ [partner.id]: tick }) },
      /** On confirming, not on ticking. */
      remember() {
        // An agreement already stored is neither written nor tracked again. The tick is not looked
        // at here, so the caller has to check isAgreed first.
        if (isStored) return
        dispatch(setLocalPartnerToS({ localDeliveryPartner: partner, agreement: true }))
        dispatch(local_tos_accepted.trackThunk({ localDeliveryPartnerName: partner.name }))
      },
    }
  }, [dispatch, partner, ticks, isStored])
}
