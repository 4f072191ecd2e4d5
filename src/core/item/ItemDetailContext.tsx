import { createContext, type ReactNode, useContext, useMemo, useState } from 'react'

/** Where an item page was opened from, for analytics and for swiping. */
export type ItemDetailSource = {
  additionalSources?: string[]
  numberOfPreviousScreensToTrack?: number
  itemIds?: string[]
  searchResult?: { stateId: string; paginationType: 'normal' | 'related'; componentName?: string }
}
export type ItemDetailParams = { itemId: string; source?: ItemDetailSource }

export type ItemDetailState = {
  /** The key of the page's route, known elsewhere as `itemDetailStateId`. */
  id: string
  args: ItemDetailParams
  /** The items that a swipe moves through. */
  itemIds: string[]
}

type Value = { itemDetailState: ItemDetailState; itemDetailDispatch: (state: ItemDetailState) => void }

/** What is also drawn outside an item page reads this directly, and finds nothing there. */
export const ItemDetailContext = createContext<Value | undefined>(undefined)

/** Takes `value` once; after that only `itemDetailDispatch` changes the state. */
export function ItemDetailContextProvider({ value, children }: { value: ItemDetailState; children: ReactNode }) {
  const [itemDetailState, itemDetailDispatch] = useState(value)
  const context = useMemo(() => ({ itemDetailState, itemDetailDispatch }), [itemDetailState])
  return <ItemDetailContext value={context}>{children}</ItemDetailContext>
}

export function useItemDetailContext() {
  const context = useContext(ItemDetailContext)
  if (!context) throw new Error('This must be nested under ItemDetailContext.Provider')
  return context
}
