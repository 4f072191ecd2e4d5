/*
 * Asks for camera permission once per mount and reports the result as state, which stays UNKNOWN
 * until an answer arrives.
 */
import { useEffect, useState } from 'react'
import { requestCameraPermission } from '@/platform/camera'
import { Logger } from '@/util/logger'

export const CameraPermissionStatus = { GRANTED: 'granted', DENIED: 'denied', UNKNOWN: 'unknown' } as const
export type CameraPermissionStatus = (typeof CameraPermissionStatus)[keyof typeof CameraPermissionStatus]

const { GRANTED, DENIED, UNKNOWN } = CameraPermissionStatus

const CameraPermissionRequester = {
  async requestPermissions() {
    const status = await requestCameraPermission()
    // Any status other than granted or denied becomes UNKNOWN, so callers have three cases to
    // handle.
    return status === GRANTED || status === DENIED ? status : UNKNOWN
  },
}

export function useManageCameraPermission() {
  const [permissionStatus, setPermissionStatus] = useState<CameraPermissionStatus>(UNKNOWN)
  useEffect(() => {
    // A failed request is only logged and leaves the status at UNKNOWN.
    CameraPermissionRequester.requestPermissions().then(setPermissionStatus, Logger.warn)
  }, [])
  return { permissionStatus }
}
