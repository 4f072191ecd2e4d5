import {
  putNotificationSettings,
  subscribeNotificationsByDeliveryMethod as subscribe,
  unsubscribeNotificationsByDeliveryMethod as unsubscribe,
} from '@/core/api/endpoints/notification'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'
import { settings_notifications_update } from './notificationEvents'

type MethodChange = { deliveryMethod: api.NotificationDeliveryMethod.Type; value: boolean }

/** The rows change at once, or with `lazy` when the backend has answered. */
export const updateNotificationSettings = createAsyncThunk(
  'notification/updateNotificationSettings',
  async ({ settings, lazy = false }: { settings: api.NotificationSetting[]; lazy?: boolean }, { dispatch }) => {
    const data = new api.PutNotificationSettingRequest({ settings })
    const answer = await dispatch(putNotificationSettings({ data, lazy })).unwrap()
    dispatch(settings_notifications_update.trackThunk())
    return answer
  },
)

export const updateNotificationDeliveryMethod = createAsyncThunk(
  'notification/updateNotificationDeliveryMethod',
  async ({ deliveryMethod, value }: MethodChange, { dispatch }) => {
    const fields = { deliveryMethods: [deliveryMethod] }
    const change = value
      ? dispatch(subscribe({ data: new api.PostNotificationDeliveryMethodSubscribeRequest(fields) }))
      : dispatch(unsubscribe({ data: new api.PostNotificationDeliveryMethodUnsubscribeRequest(fields) }))
    const answer = await change.unwrap()
    dispatch(settings_notifications_update.trackThunk())
    return answer
  },
)
