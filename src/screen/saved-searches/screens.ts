import type { ScreenEntry } from '@/core/navigation/screens'
import { SavedSearchesSortBottomSheet } from './SavedSearchesSortBottomSheet'

export const savedSearchesScreens: ScreenEntry[] = [
  { name: 'SavedSearchesSortBottomSheet', place: 'sheet', getComponent: () => SavedSearchesSortBottomSheet },
]
