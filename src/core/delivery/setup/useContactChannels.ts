import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent, useState } from 'react'
import { updateNotificationSettings } from '@/core/account/notifications/notificationOperations'
import { makeIsNotificationEnabled } from '@/core/account/notifications/notificationsSlice'
import { useUpdatePushPermissionSettings } from '@/core/account/notifications/useUpdatePushPermissionSettings'
import { useOwnRecords } from '@/core/account/useOwnRecords'
import { getNotificationSettingsLayout } from '@/core/api/endpoints/notification'
import { logOnError } from '@/core/api/logOnError'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector, useAppStore, useMemoizedAppSelector } from '@/core/store/hooks'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { PushAuthorizationStatus } from '@/platform/pushConstants'
import { api } from '@/schema/api'

export type ContactChannel = 'sms' | 'push'

const { Type_SMS_TRANSACTION, Type_PUSH_TRANSACTION } = api.NotificationSetting.Type

function useSetting(type: api.NotificationSetting.Type) {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()

  function turnOn() {
    if (store.getState().notifications.processingStatus[type]) return
    const settings = [new api.NotificationSetting({ type, status: api.NotificationSetting.Status.Status_ON })]
    dispatch(updateNotificationSettings({ settings, lazy: true }), showToastOnError())
  }

  return {
    isOn: useMemoizedAppSelector(makeIsNotificationEnabled, (state, select) => select(state, { type })),
    isProcessing: useAppSelector((state) => !!state.notifications.processingStatus[type]),
    turnOn,
  }
}

/** The two ways in which a driver's news reach the user, and what puts each in place. */
export function useContactChannels() {
  const navigation = useAppNavigation()
  const own = useOwnRecords()
  const layout = useLoadable({
    select: (state) => state.notifications.settingsLayout,
    load: getNotificationSettingsLayout,
    onError: logOnError,
  })
  const { pushAuthorizationStatus, openPushNotificationSettingsIfNeeded } = useUpdatePushPermissionSettings()
  const sms = useSetting(Type_SMS_TRANSACTION)
  const push = useSetting(Type_PUSH_TRANSACTION)
  const isVerified = !!own.data?.self.confirmedSMS
  const editNumber = () => navigation.navigate('PhoneVerification')

  const [waitsForNumber, setWaitsForNumber] = useState(false)
  const hasNumberCome = useIsFocused() && waitsForNumber && isVerified
  const finishSms = useEffectEvent(() => {
    setWaitsForNumber(false)
    sms.turnOn()
  })
  useEffect(() => {
    if (hasNumberCome) finishSms()
  }, [hasNumberCome])

  const missing = [own, layout].filter(({ data }) => !data)
  return {
    isLoaded: missing.length === 0,
    hasFailed: missing.some(({ status }) => status === 'failed'),
    retry: () => Promise.all(missing.map(({ refresh }) => refresh())),
    phoneNumber: isVerified ? own.data?.self.phoneNumber : undefined,
    editNumber,
    sms: {
      attained: isVerified && sms.isOn,
      isProcessing: sms.isProcessing,
      turnOn() {
        if (isVerified) return sms.turnOn()
        setWaitsForNumber(true)
        editNumber()
      },
    },
    push: {
      attained: push.isOn && pushAuthorizationStatus === PushAuthorizationStatus.AUTHORIZED,
      isProcessing: push.isProcessing,
      turnOn() {
        if (!push.isOn) push.turnOn()
        openPushNotificationSettingsIfNeeded()
      },
    },
  }
}
