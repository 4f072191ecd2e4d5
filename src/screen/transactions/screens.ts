/*
 * Lists the transaction screens for the navigation, with the sort options placed as a sheet. The
 * names are those declared in `Routes`, and a component is handed out only when `getComponent` is
 * called.
 */
import type { ScreenEntry } from '@/core/navigation/screens'
import { BuyingScreen } from './buying/BuyingScreen'
import { SellingScreen } from './selling/SellingScreen'
import { SortByBottomSheet } from './selling/SortByBottomSheet'

export const transactionsScreens: ScreenEntry[] = [
  { name: 'Selling', place: 'common', getComponent: () => SellingScreen },
  { name: 'Buying', place: 'common', getComponent: () => BuyingScreen },
  { name: 'SortByBottomSheet', place: 'sheet', getComponent: () => SortByBottomSheet },
]
