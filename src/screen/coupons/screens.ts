import type { ScreenEntry } from '@/core/navigation/screens'
import { CouponsScreen } from './CouponsScreen'
import { CreditsScreen } from './CreditsScreen'

export const couponsScreens: ScreenEntry[] = [
  { name: 'Coupons', place: 'common', getComponent: () => CouponsScreen },
  { name: 'Credits', place: 'common', getComponent: () => CreditsScreen },
]
