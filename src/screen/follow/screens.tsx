/*
 * Lists the follow screens for the navigator: a page within the tabs' common screens, titled with
 * a user's name, and two bottom sheets.
 */
import type { ScreenEntry } from '@/core/navigation/screens'
import { UserNameTitle } from '@/core/user/UserNameTitle'
import { FollowListItemActionBottomSheet } from './FollowListItemActionBottomSheet'
import { FollowSortBottomSheet } from './FollowSortBottomSheet'
import { PublicProfileFollowScreen } from './PublicProfileFollowScreen'

export const followScreens: ScreenEntry[] = [
  {
    name: 'PublicProfileFollow',
    place: 'common',
    keepsTabBar: true,
    shows: ['userId'],
    // A function rather than the component itself, so the component is looked up only when it is
    // called for.
    getComponent: () => PublicProfileFollowScreen,
    options: { headerTitle: () => <UserNameTitle route="PublicProfileFollow" /> },
  },
  { name: 'FollowSortBottomSheet', place: 'sheet', getComponent: () => FollowSortBottomSheet },
  { name: 'FollowListItemActionBottomSheet', place: 'sheet', getComponent: () => FollowListItemActionBottomSheet },
]
