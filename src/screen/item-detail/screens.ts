import type { ScreenEntry } from '@/core/navigation/screens'
import { ItemDetailScreen } from './ItemDetailScreen'

export const itemDetailScreens: ScreenEntry[] = [
  { name: 'ItemDetail', place: 'common', component: ItemDetailScreen, options: { headerShown: false } },
]
