/*
 * Lists the notification settings screen under its route name, with the component supplied through
 * a getter.
 */
import type { ScreenEntry } from '@/core/navigation/screens'
import { NotificationsSettingsScreen } from './NotificationsSettingsScreen'

export const notificationSettingsScreens: ScreenEntry[] = [
  { name: 'NotificationsSettings', place: 'common', getComponent: () => NotificationsSettingsScreen },
]
