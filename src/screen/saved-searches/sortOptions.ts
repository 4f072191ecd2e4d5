import { t } from '@/locales/i18n'
import { api } from '@/schema/api'

const Sort = api.SavedSearchesSort

export const sortOptions = (): { label: string; value: api.SavedSearchesSort }[] => [
  { label: t('saved-searches:sort.recently-added'), value: Sort.SAVED_SEARCHES_SORT_RECENTLY_ADDED },
  { label: t('saved-searches:sort.newest'), value: Sort.SAVED_SEARCHES_SORT_NEW_ITEM_COUNT },
  { label: t('saved-searches:sort.alphabetically'), value: Sort.SAVED_SEARCHES_SORT_ALPHABETICALLY },
  { label: t('saved-searches:sort.recently-used'), value: Sort.SAVED_SEARCHES_SORT_RECENTLY_USED },
]
