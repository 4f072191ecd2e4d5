/*
 * Merges the sort sheet into the app's `Routes` interface; its one param is a callback.
 */
import type { api } from '@/schema/api'

declare module '@/core/navigation/routes' {
  interface Routes {
    HomeFollowingHashtagsSortBottomSheet: { onSortSelected: (kind: api.FollowingHashtagsSortKind) => void }
  }
}
