import * as Application from 'expo-application'
import { getCarrierNameAsync } from 'expo-cellular'
import * as Device from 'expo-device'
import { Platform } from 'react-native'
import type { DeviceType } from './deviceType'

export const deviceInfo = {
  appVersion: Application.nativeApplicationVersion ?? '0',
  buildNumber: Application.nativeBuildVersion ?? '0',
  system: `${Platform.OS} ${Device.osVersion ?? ''}`.trim(),
  model: Device.modelId ?? Device.modelName ?? 'unknown',
}

export const readDeviceType = (): Promise<DeviceType> => Device.getDeviceTypeAsync()

/** Null when the carrier cannot be told, as on every iPhone. */
export const readCarrierName: () => Promise<string | null> = getCarrierNameAsync

export const readAndroidIds = () =>
  Platform.OS === 'android' ? { androidId: Application.getAndroidId(), deviceId: Device.osBuildId ?? '' } : undefined
