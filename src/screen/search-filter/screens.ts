import type { ScreenEntry } from '@/core/navigation/screens'
import { MeetupFilterBottomSheet } from './screens/MeetupFilterBottomSheet'
import { SearchFacetBottomSheet } from './screens/SearchFacetBottomSheet'
import { SearchFilterBottomSheet } from './screens/SearchFilterBottomSheet'

export const searchFilterScreens: ScreenEntry[] = [
  { name: 'SearchFilterBottomSheet', place: 'sheet', component: SearchFilterBottomSheet },
  { name: 'SearchFacetBottomSheet', place: 'sheet', component: SearchFacetBottomSheet },
  { name: 'MeetupFilterBottomSheet', place: 'sheet', component: MeetupFilterBottomSheet },
]
