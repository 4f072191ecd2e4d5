/*
 * Defines the milestone screen's tracking events: a plain one for the view, and two for button
 * taps that also say which kind of picture was in view.
 */
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { api } from '@/schema/api'

const aboutPicture = (eventId: string) =>
  createTrackEvent<{ shareImageKind: number }>(eventId, (request, { shareImageKind }) => {
    // Searches the enum backwards, from number to key. A kind without a key falls back to the
    // default and doesn't throw.
    const [name = ''] = Object.entries(api.UserShareImage.Kind).find(([, kind]) => kind === shareImageKind) ?? []
    request.tapSource = name.toLowerCase()
  })

export const share_milestone_modal_view = createTrackEvent(TrackEventIds.SHARE_MILESTONE_MODAL_VIEW)
export const share_milestone_modal_share_cta_tap = aboutPicture(TrackEventIds.SHARE_MILESTONE_MODAL_SHARE_CTA_TAP)
export const share_milestone_modal_download_cta_tap = aboutPicture(TrackEventIds.SHARE_MILESTONE_MODAL_DOWNLOAD_CTA_TAP)
