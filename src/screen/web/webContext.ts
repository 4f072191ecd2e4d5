import { createContext } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'
import type { WebStackParams } from './routes'

type Value = {
  args: WebStackParams
  /** Photos that were taken for the page and have not reached it yet. */
  pendingUploadImageUris: string[]
  setPendingUploadImageUris: (uris: string[]) => void
}

export const WebContext = createContext<Value | undefined>(undefined)

export const useWebContext = createRequiredContextHook(WebContext, 'WebContext')
