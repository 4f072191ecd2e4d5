import type { NestedScreen } from '@/core/navigation/routes'

export const COMMUNITY_HASHTAG_TAB_COMMENTS = 'CommunityHashtagComments'
export const COMMUNITY_HASHTAG_TAB_ITEMS = 'ItemResults'

export type CommunityTabName = typeof COMMUNITY_HASHTAG_TAB_COMMENTS | typeof COMMUNITY_HASHTAG_TAB_ITEMS

declare module '@/core/navigation/routes' {
  interface Routes {
    /** `hashtag` is without its "#". */
    CommunityHashtag: Partial<NestedScreen<CommunityTabName>> & { hashtag: string; initialRouteName?: CommunityTabName }
    CommunityHashtagComments: undefined
    CommunityHashtagInputCommentBottomSheet: { hashtag: string; onPosted?: () => void }
  }
}
