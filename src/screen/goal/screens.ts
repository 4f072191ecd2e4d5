import type { ScreenEntry } from '@/core/navigation/screens'
import { CustomGoalBottomSheet } from './CustomGoalBottomSheet'
import { CustomGoalOptionsBottomSheet } from './CustomGoalOptionsBottomSheet'
import { GoalsStackNavigator } from './GoalsStackNavigator'

export const goalScreens: ScreenEntry[] = [
  { name: 'Goals', place: 'modal', getComponent: () => GoalsStackNavigator },
  { name: 'CustomGoalOptionsBottomSheet', place: 'sheet', getComponent: () => CustomGoalOptionsBottomSheet },
  { name: 'CustomGoalBottomSheet', place: 'sheet', getComponent: () => CustomGoalBottomSheet },
]
