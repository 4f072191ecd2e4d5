import type { ScreenEntry } from '@/core/navigation/screens'
import { DeleteAccountBottomSheet } from './deletion/DeleteAccountBottomSheet'
import { DeleteAccountScreen } from './deletion/DeleteAccountScreen'
import { EditProfileScreen } from './EditProfileScreen'
import { EditAccountScreen } from './edit-account/EditAccountScreen'
import { LicensesScreen } from './LicensesScreen'
import { SettingsScreen } from './SettingsScreen'

export const accountScreens: ScreenEntry[] = [
  { name: 'EditProfile', place: 'ProfileTab', getComponent: () => EditProfileScreen },
  { name: 'EditAccount', place: 'common', getComponent: () => EditAccountScreen },
  { name: 'DeleteAccount', place: 'common', getComponent: () => DeleteAccountScreen },
  { name: 'DeleteAccountBottomSheet', place: 'sheet', getComponent: () => DeleteAccountBottomSheet },
  { name: 'Settings', place: 'common', getComponent: () => SettingsScreen },
  { name: 'Licenses', place: 'common', getComponent: () => LicensesScreen },
]
