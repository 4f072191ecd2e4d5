import { createContext } from 'react'
import type { api } from '@/schema/api'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'

export type DraftListSource = 'sell' | 'listings'

/** Where a new listing starts from. "nlo" is the new lister's onboarding. */
export type ListingSource =
  | { kind: 'prefilled'; item: api.SellItem; draftItemId?: string }
  | { kind: 'draft-list'; navigationSource: DraftListSource }
  | { kind: 'nlo'; mode?: 'auto' | 'tutorial' | 'selection' }
  | { kind: 'relist' | 'resell' | 'similar'; itemId: string }

export type ListingArgs = { mode: 'new'; source?: ListingSource } | { mode: 'edit'; itemId: string }

export type ListingFlow = {
  /** The key of the form's state. */
  id: string
  args: ListingArgs
  isLiteListing: boolean
  /** Closes the listing stack. */
  complete: () => void
  sellAnotherItem: () => void
  manageListings: () => void
  inviteFriend: () => void
}

/** Absent outside a listing stack. */
export const ListingContext = createContext<ListingFlow | undefined>(undefined)

export const useListingContext = createRequiredContextHook(ListingContext, 'ListingContext')
