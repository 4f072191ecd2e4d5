import type { ScreenEntry } from '@/core/navigation/screens'
import { FeaturedPageScreen } from './FeaturedPageScreen'

export const featuredScreens: ScreenEntry[] = [
  { name: 'FeaturedPage', place: 'common', getComponent: () => FeaturedPageScreen, options: { title: '' } },
]
