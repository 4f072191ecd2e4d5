import type { api } from '@/schema/api'

declare module '@/core/navigation/routes' {
  interface Routes {
    SavedSearchesSortBottomSheet: { onSortSelected: (sort: api.SavedSearchesSort) => void }
  }
}
