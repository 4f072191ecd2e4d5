/*
 * Shares a page's hashtag with the components below its provider, so they needn't receive it as a
 * prop.
 */
import { createContext } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'

export const CommunityHashtagContext = createContext<{ hashtag: string } | undefined>(undefined)

export const useCommunityHashtagContext = createRequiredContextHook(CommunityHashtagContext, 'CommunityHashtagContext')
