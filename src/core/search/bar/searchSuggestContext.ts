import { createContext, useMemo, useState } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'

export type SearchSuggestValue = {
  keyword: string
  /** The user is entering a search, and the suggestions cover the screen. */
  isActive: boolean
  /** Both setters keep their identity while the user types. */
  setKeyword: (keyword: string) => void
  setIsActive: (isActive: boolean) => void
}

export const SearchSuggestContext = createContext<SearchSuggestValue | undefined>(undefined)

export const useSearchSuggestContext = createRequiredContextHook(SearchSuggestContext, 'SearchSuggestContext')

/** The context's value for a screen that keeps its search bar's state to itself. */
export function useSearchSuggestState(): SearchSuggestValue {
  const [keyword, setKeyword] = useState('')
  const [isActive, setIsActive] = useState(false)
  return useMemo(() => ({ keyword, isActive, setKeyword, setIsActive }), [keyword, isActive])
}
