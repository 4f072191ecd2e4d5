/*
 * Names the two sides and the two row actions, and merges the follow screens' params into the
 * app's Routes interface. Both sheets report a choice through a callback in their params.
 */
import type { api } from '@/schema/api'

export type FollowSide = 'followers' | 'followings'
export type FollowAction = 'block' | 'unfollow'

declare module '@/core/navigation/routes' {
  interface Routes {
    PublicProfileFollow: { userId: string; focusTab: FollowSide }
    PublicProfileFollowers: undefined
    PublicProfileFollowings: undefined
    FollowSortBottomSheet: {
      sortOrderOptions: api.FollowListSortOrder[]
      selectedSortOrder?: api.FollowListSortOrder.Kind
      onSelected: (kind: api.FollowListSortOrder.Kind) => void
    }
    FollowListItemActionBottomSheet: {
      userId: string
      actions: readonly FollowAction[]
      onActionClicked: (action: FollowAction) => void
    }
  }
}
