import { Linking } from 'react-native'
import { Logger } from '@/util/logger'

/** Opens this app's page in the phone's settings. What the user does there shows when the app is in front again. */
export const openAppSettings = (): Promise<void> => Linking.openSettings().catch(Logger.warn)
