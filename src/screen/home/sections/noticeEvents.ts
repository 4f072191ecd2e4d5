import { createTrackEvent, type TrackApplier } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import type { AppThunk } from '@/core/store/hooks'
import { api } from '@/schema/api'

const applyType: TrackApplier<{ type: api.TrackRequest.InformBannerType }> = (request, { type }) => {
  request.informBanner = type
}

const w9_banner_view = createTrackEvent(TrackEventIds.W9_BANNER_VIEW)
const w9_banner_tap = createTrackEvent(TrackEventIds.W9_BANNER_TAP)
const w9_banner_required_view = createTrackEvent(TrackEventIds.W9_BANNER_REQUIRED_VIEW)
const w9_banner_required_tap = createTrackEvent(TrackEventIds.W9_BANNER_REQUIRED_TAP)
const inform_banner_view = createTrackEvent(TrackEventIds.INFORM_BANNER_VIEW, applyType)
const inform_banner_click = createTrackEvent(TrackEventIds.INFORM_BANNER_CLICK, applyType)
export const sell_inform_restrict_view = createTrackEvent(TrackEventIds.SELL_INFORM_RESTRICT_VIEW)

type NoticeEvents = Record<'view' | 'tap', AppThunk<unknown>>

const inform = (type: api.TrackRequest.InformBannerType) => ({
  view: inform_banner_view.trackThunk({ type }),
  tap: inform_banner_click.trackThunk({ type }),
})

export function noticeEventsOf(kind: api.HomeNoticeBannerContent.Kind): NoticeEvents | undefined {
  const { Kind } = api.HomeNoticeBannerContent
  const { InformBannerType } = api.TrackRequest
  switch (kind) {
    case Kind.Kind_W9:
      return { view: w9_banner_view.trackThunk(), tap: w9_banner_tap.trackThunk() }
    case Kind.Kind_W9_REQUIRED:
      return { view: w9_banner_required_view.trackThunk(), tap: w9_banner_required_tap.trackThunk() }
    case Kind.Kind_HIGH_VOLUME_SELLER_CONFIRMATION:
      return inform(InformBannerType.INFORM_BANNER_TYPE_CONFIRMATION)
    case Kind.Kind_HIGH_VOLUME_SELLER_RECONFIRMATION:
      return inform(InformBannerType.INFORM_BANNER_TYPE_RECONFIRMATION)
    case Kind.Kind_HIGH_VOLUME_SELLER_OVERDUE:
      return inform(InformBannerType.INFORM_BANNER_TYPE_OVERDUE)
    default:
      return undefined
  }
}
