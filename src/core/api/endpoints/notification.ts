import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get, post, put } from '../endpoint'

interface SettingsChange {
  data: api.PutNotificationSettingRequest
  /** Not sent: the rows wait for the answer. */
  lazy?: boolean
}

export const getNotificationSettingsLayout = endpoint({
  type: 'api/notification/getNotificationSettingsLayout',
  request: () => get('/v1/notification/settings/layout'),
  response: () => api.GetNotificationSettingLayoutResponse,
})

export const putNotificationSettings = endpoint({
  type: 'api/notification/putNotificationSettings',
  request: ({ data }: SettingsChange) => put('/v1/notification/settings', data),
  response: () => api.PutNotificationSettingResponse,
  isRepeatable: true,
})

export const subscribeNotificationsByDeliveryMethod = endpoint({
  type: 'api/notification/subscribeNotificationsByDeliveryMethod',
  request: ({ data }: { data: api.PostNotificationDeliveryMethodSubscribeRequest }) =>
    post('/v1/notification/delivery_method/subscribe', data),
  response: () => api.PostNotificationDeliveryMethodSubscribeResponse,
  isRepeatable: true,
})

export const unsubscribeNotificationsByDeliveryMethod = endpoint({
  type: 'api/notification/unsubscribeNotificationsByDeliveryMethod',
  request: ({ data }: { data: api.PostNotificationDeliveryMethodUnsubscribeRequest }) =>
    post('/v1/notification/delivery_method/unsubscribe', data),
  response: () => api.PostNotificationDeliveryMethodUnsubscribeResponse,
  isRepeatable: true,
})

export const setSellerUpdateNotification = endpoint({
  type: 'api/notification/setSellerUpdateNotification',
  request: ({ sellerId, enable }: { sellerId: string; enable: boolean }) =>
    post(
      apiPath`/v1/notification/settings/seller_updates/${sellerId}`,
      new api.PutNotificationSettingsSellerUpdatesRequest({ isEnabled: enable }),
    ),
  response: () => api.PutNotificationSettingsSellerUpdatesResponse,
  isRepeatable: true,
})
