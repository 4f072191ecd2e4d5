import { useCallback, useEffect, useMemo } from 'react'
import { AppState } from 'react-native'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { requestPushPermissions } from '@/core/store/systemOperations'
import { openAppSettings } from '@/platform/appSettings'
import { PushAuthorizationStatus } from '@/platform/pushConstants'
import { useAppActiveEffect } from '@/util/useAppActiveEffect'

/** The push permission, read again whenever the user comes back from the phone's settings. */
export function useUpdatePushPermissionSettings() {
  const dispatch = useAppDispatch()
  const status = useAppSelector((state) => state.system.pushNotifications.permissionStatus)

  const check = useCallback(() => {
    if (AppState.currentState === 'active') dispatch(requestPushPermissions({ checkOnly: true }))
  }, [dispatch])
  useEffect(check, [check])
  useAppActiveEffect(check)

  return useMemo(
    () => ({
      pushAuthorizationStatus: status,
      async openPushNotificationSettingsIfNeeded() {
        // After a refusal the phone shows its prompt no more.
        if (status === PushAuthorizationStatus.DENIED) await openAppSettings()
        else await dispatch(requestPushPermissions({ checkOnly: false }))
      },
    }),
    [status, dispatch],
  )
}
