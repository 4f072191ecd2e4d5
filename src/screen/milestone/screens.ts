/*
 * Registers the milestone stack as a modal under the route `UserMilestone`, with its component
 * behind a getter.
 */
import type { ScreenEntry } from '@/core/navigation/screens'
import { UserMilestoneStackNavigator } from './UserMilestoneStackNavigator'

export const milestoneScreens: ScreenEntry[] = [
  { name: 'UserMilestone', place: 'modal', getComponent: () => UserMilestoneStackNavigator },
]
