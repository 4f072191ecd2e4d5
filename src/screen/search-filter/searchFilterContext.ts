/*
 * Connects the filter sheet with its screens: they read which search they edit, and hand back a
 * footer, a loading state or the wish to close.
 */
import { createContext, type ReactElement } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'

type SearchFilterValue = {
  searchId: string
  resetCount: number
  /** Without an element the sheet's own footer returns. */
  setFooter: (footer: ReactElement | undefined) => void
  setIsLoading: (isLoading: boolean) => void
  close: () => void
}

/**
 * The default is undefined, so that use outside a provider can be told apart from a real value.
 */
export const SearchFilterContext = createContext<SearchFilterValue | undefined>(undefined)

export const useSearchFilterContext = createRequiredContextHook(SearchFilterContext, 'SearchFilterContext')
