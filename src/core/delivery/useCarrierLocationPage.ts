/*
 * Opens a page about where to drop off a parcel. Carriers listed in the map go to a US web page of
 * their own, the others to a general help article.
 */
import { useMemo } from 'react'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { useWeb } from '@/core/web/useWeb'
import { api } from '@/schema/api'

const DROP_OFF_PATHS = new Map<number, string>([
  [api.ShippingCarrierID.SHIPPO_USPS, '/shipping/dropoff/usps'],
  [api.ShippingCarrierID.UPS, '/shipping/dropoff/ups'],
  [api.ShippingCarrierID.FEDEX, '/shipping/dropoff/fedex'],
])

export function useCarrierLocationPage() {
  const { openPath } = useHelpCenter()
  const { makeWebURL } = useVendaroURL()
  const { openURL } = useWeb()

  return useMemo(
    () => ({
      openPage(carrier: api.ShippingCarrierID) {
        // UPS leads to /us/shipping/dropoff/ups; a carrier not in the map gives undefined here and
        // so the help article.
        const path = DROP_OFF_PATHS.get(carrier)
        return path ? openURL(makeWebURL(`/us${path}`)) : openPath(HelpCenterUrlPaths.ARTICLE.DROP_OFF_LOCATIONS)
      },
    }),
    [openPath, makeWebURL, openURL],
  )
}
