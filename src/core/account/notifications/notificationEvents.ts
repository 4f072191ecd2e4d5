import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { waitForState } from '@/core/store/waitForState'
import { api } from '@/schema/api'
import { selectSettingsLayout } from './notificationsSlice'

async function applyNotificationSettings(request: api.TrackRequest) {
  const { Type, Status } = api.NotificationDeliveryMethod
  const { deliveryMethodCategory } = await waitForState(selectSettingsLayout)
  for (const { deliveryMethod } of deliveryMethodCategory?.displayRows ?? []) {
    const value = deliveryMethod?.status === Status.Status_ON ? 1 : 0
    if (deliveryMethod?.type === Type.Type_EMAIL) request.emailSettings = { email_all: value }
    if (deliveryMethod?.type === Type.Type_PUSH) request.pushSettings = { push_all: value }
    if (deliveryMethod?.type === Type.Type_SMS) request.smsSettings = { sms_all: value }
  }
}

export const settings_notifications_view = createTrackEvent(
  TrackEventIds.SETTINGS_NOTIFICATIONS_VIEW,
  applyNotificationSettings,
)
export const settings_notifications_update = createTrackEvent(
  TrackEventIds.SETTINGS_NOTIFICATIONS_UPDATE,
  applyNotificationSettings,
)
export const settings_credits_view = createTrackEvent(TrackEventIds.SETTINGS_CREDITS_VIEW)
