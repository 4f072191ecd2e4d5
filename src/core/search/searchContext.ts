import { createContext } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'

/** Names the search instance that a subtree works on. */
export const SearchContext = createContext<{ id: string } | undefined>(undefined)

export const useSearchContext = createRequiredContextHook(SearchContext, 'SearchContext')
