import type { ScreenEntry } from '@/core/navigation/screens'
import { MyProfileHeaderEnd } from './MyProfileHeaderEnd'
import { MyProfileScreen } from './MyProfileScreen'

export const myProfileScreens: ScreenEntry[] = [
  {
    name: 'Profile',
    place: 'ProfileTab',
    keepsTabBar: true,
    getComponent: () => MyProfileScreen,
    options: { headerRight: () => <MyProfileHeaderEnd /> },
  },
]
