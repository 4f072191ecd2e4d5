import type { ScreenEntry } from '@/core/navigation/screens'
import { fade } from '@/core/navigation/transitions'
import { ItemDetailScreen } from './ItemDetailScreen'
import { ItemDetailVerticalPhotoListScreen } from './photos/ItemDetailVerticalPhotoListScreen'
import { ItemDetailLikersBottomSheet } from './price/ItemDetailLikersBottomSheet'
import { SwipeBetweenListingsScreen } from './swipe/SwipeBetweenListingsScreen'

export const itemDetailScreens: ScreenEntry[] = [
  { name: 'ItemDetail', place: 'common', component: ItemDetailScreen, options: { headerShown: false } },
  { name: 'ItemDetailVerticalPhotoList', place: 'common', component: ItemDetailVerticalPhotoListScreen },
  { name: 'ItemDetailLikersBottomSheet', place: 'sheet', component: ItemDetailLikersBottomSheet },
  { name: 'SwipeBetweenListings', place: 'modal', component: SwipeBetweenListingsScreen, options: fade },
]
