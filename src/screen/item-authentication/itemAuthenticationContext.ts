import { createContext } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'
import type { ItemAuthenticationParams } from './routes'

export type ItemAuthenticationFlow = {
  args: ItemAuthenticationParams
  /** After the seller has submitted or declined. */
  complete: () => void
  /** Without a result. */
  cancelled: () => void
  /** Hands over to the checkout of the fee. */
  pay: (withCertificate: boolean) => void
}

export const ItemAuthenticationContext = createContext<ItemAuthenticationFlow | undefined>(undefined)

export const useItemAuthenticationContext = createRequiredContextHook(
  ItemAuthenticationContext,
  'ItemAuthenticationContext',
)
