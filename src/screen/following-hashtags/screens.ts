/*
 * Lists the sort sheet for navigation; `getComponent` is a function, so the component is handed
 * over only when asked for.
 */
import type { ScreenEntry } from '@/core/navigation/screens'
import { HomeFollowingHashtagsSortBottomSheet } from './HomeFollowingHashtagsSortBottomSheet'

export const followingHashtagsScreens: ScreenEntry[] = [
  {
    name: 'HomeFollowingHashtagsSortBottomSheet',
    place: 'sheet',
    getComponent: () => HomeFollowingHashtagsSortBottomSheet,
  },
]
