import { createContext, use } from 'react'
import { throwError } from '@/util/illegalState'

/** `complete` ends the whole flow once somebody has signed in. */
export const SignInContext = createContext<{ complete: () => void } | undefined>(undefined)

export const useSignInContext = () =>
  use(SignInContext) ?? throwError('This must be nested under SignInContext.Provider')
