import { createContext } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'

/** `complete` ends the whole flow once somebody has signed in. */
export const SignInContext = createContext<{ complete: () => void } | undefined>(undefined)

export const useSignInContext = createRequiredContextHook(SignInContext, 'SignInContext')
