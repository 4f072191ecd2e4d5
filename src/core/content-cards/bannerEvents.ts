import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { applyHomeTab } from '@/core/analytics/homeAppliers'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { applyCartState } from '@/core/cart/cartEvents'
import type { api } from '@/schema/api'

export type BannerSurface = { placement: 'home'; tab: api.HomeTab } | { placement: 'cart' | 'login'; tab?: undefined }

async function applySurface(request: api.TrackRequest, surface: BannerSurface) {
  if (surface.placement === 'home') await applyHomeTab(request, surface.tab)
  if (surface.placement === 'cart') applyCartState(request)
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
