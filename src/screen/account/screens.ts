import type { ScreenEntry } from '@/core/navigation/screens'
import { LicensesScreen } from './LicensesScreen'
import { MyProfileScreen } from './MyProfileScreen'
import { SettingsScreen } from './SettingsScreen'

export const accountScreens: ScreenEntry[] = [
  { name: 'Profile', place: 'ProfileTab', component: MyProfileScreen },
  { name: 'Settings', place: 'common', component: SettingsScreen },
  { name: 'Licenses', place: 'common', component: LicensesScreen },
]
