import type { ScreenEntry } from '@/core/navigation/screens'
import { LicensesScreen } from './LicensesScreen'
import { MyProfileScreen } from './MyProfileScreen'
import { SettingsScreen } from './SettingsScreen'

export const accountScreens: ScreenEntry[] = [
  { name: 'Profile', place: 'ProfileTab', getComponent: () => MyProfileScreen },
  { name: 'Settings', place: 'common', getComponent: () => SettingsScreen },
  { name: 'Licenses', place: 'common', getComponent: () => LicensesScreen },
]
