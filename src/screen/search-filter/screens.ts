/*
 * Registers the three sheets with the app's navigation. The screens inside the filter sheet are
 * absent because SearchFilterBottomSheet mounts them in a stack of its own. getComponent reads the
 * imported component when called, not when the list is built.
 */
import type { ScreenEntry } from '@/core/navigation/screens'
import { MeetupFilterBottomSheet } from './screens/MeetupFilterBottomSheet'
import { SearchFacetBottomSheet } from './screens/SearchFacetBottomSheet'
import { SearchFilterBottomSheet } from './screens/SearchFilterBottomSheet'

export const searchFilterScreens: ScreenEntry[] = [
  { name: 'SearchFilterBottomSheet', place: 'sheet', getComponent: () => SearchFilterBottomSheet },
  { name: 'SearchFacetBottomSheet', place: 'sheet', getComponent: () => SearchFacetBottomSheet },
  { name: 'MeetupFilterBottomSheet', place: 'sheet', getComponent: () => MeetupFilterBottomSheet },
]
