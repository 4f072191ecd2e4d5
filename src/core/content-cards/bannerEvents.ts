import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { applyHomeTab } from '@/core/analytics/homeAppliers'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { waitForState } from '@/core/store/waitForState'
import type { api } from '@/schema/api'

export type BannerSurface = { placement: 'home'; tab: api.HomeTab } | { placement: 'cart' | 'login'; tab?: undefined }

async function applySurface(request: api.TrackRequest, surface: BannerSurface) {
  if (surface.placement === 'home') await applyHomeTab(request, surface.tab)
  if (surface.placement !== 'cart') return
  const { cart, entity } = await waitForState((state) => state)
  request.itemIds = cart.sortedCartItemIds
  request.price = cart.sortedCartItemIds.reduce((sum, itemId) => sum + (entity.items[itemId]?.price ?? 0), 0)
}

const eventsOf = (viewId: string, tapId: string) => ({
  view: createTrackEvent(viewId, applySurface),
  tap: createTrackEvent(tapId, applySurface),
})

export const bannerEvents = {
  home: eventsOf(TrackEventIds.HOME_BANNER_VIEW, TrackEventIds.HOME_BANNER_TAP),
  cart: eventsOf(TrackEventIds.CART_BANNER_VIEW, TrackEventIds.CART_BANNER_TAP),
  login: eventsOf(TrackEventIds.REG_LOGIN_BANNER_VIEW, TrackEventIds.REG_LOGIN_BANNER_TAP),
}
