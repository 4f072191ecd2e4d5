import { isSaveSearchButtonDisabled } from '@/core/search/criteria'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { useSearchContext } from '@/core/search/searchContext'

/** The surrounding search's criteria, if they can be saved. */
export const useSavableCriteria = () =>
  useSearchValue(useSearchContext().id, ({ criteria }) =>
    criteria && !isSaveSearchButtonDisabled(criteria) ? criteria : undefined,
  )
