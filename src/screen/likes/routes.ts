import type { NestedScreen } from '@/core/navigation/routes'

declare module '@/core/navigation/routes' {
  interface Routes {
    Likes: NestedScreen<'MyLikes' | 'SavedSearches'> | undefined
    MyLikesFilterBottomSheet: { instanceId: string }
  }
}
