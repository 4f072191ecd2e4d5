import { DeviceType } from './deviceType'

export const deviceInfo = { appVersion: 'web', buildNumber: '0', system: 'web', model: 'browser' }

// The narrowest tablets are 600 points wide.
export const readDeviceType = async (): Promise<DeviceType> =>
  globalThis.innerWidth >= 600 ? DeviceType.TABLET : DeviceType.PHONE

export const readCarrierName = async (): Promise<string | null> => null

export const readAndroidIds = (): { androidId: string; deviceId: string } | undefined => undefined
