/*
 * Holds what the item pages share through the store. Each open page has its own entry under its
 * state id, made by `start`, which the modal and offer actions then change. The scroll request and
 * the tutorial flag lie outside these entries and are common to all pages. The flag follows the
 * stored preference through the two thunks handled at the end.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { ItemDetailSource, ItemDetailState } from '@/core/item/ItemDetailContext'
import {
  restoreSwipeBetweenListingsViewed,
  updateSwipeBetweenListingsViewed,
} from '@/core/preferences/viewedPreferences'
import { randomUUID } from '@/platform/crypto'
import type { api } from '@/schema/api'

type PageEntry = {
  /** Names this viewing of the item in analytics. */
  itemViewId: string
  source?: ItemDetailSource
  activeModalName: string | null
  /** The preset that was pressed, with which the offer sheet starts. */
  offerPrice?: number
}

export type SectionItem = { kind: api.ItemDetailComponent.Kind; viewOffset: number }

type State = {
  /** By `itemDetailStateId`. */
  state: Record<string, PageEntry>
  swipeBetweenListingsViewed: boolean
  /** Asks the focused page to scroll there. */
  scrollToItem?: SectionItem
}

const initialState: State = { state: {}, swipeBetweenListingsViewed: false }

export const itemDetailSlice = createSlice({
  name: 'itemDetail',
  initialState,
  reducers: (create) => ({
    start: create.preparedReducer(
      ({ id, args }: Pick<ItemDetailState, 'id' | 'args'>) => ({ payload: { id, args, itemViewId: randomUUID() } }),
      (state, { payload: { id, args, itemViewId } }) => {
        // Starting an id that already has an entry replaces it whole, with a new `itemViewId` and
        // no open modal. The UUID is made in the prepare step because a reducer must be pure.
        state.state[id] = { itemViewId, source: args.source, activeModalName: null }
      },
    ),
    setActiveModal: create.reducer(
      (state, { payload }: PayloadAction<{ id: string; activeModalName: string | null }>) => {
        const entry = state.state[payload.id]
        // A late call for a page that has no entry is ignored and does not create half an entry.
        if (!entry) return
        entry.activeModalName = payload.activeModalName
        // Closing forgets the preset, so the next offer does not start with the old price. Opening
        // a modal leaves a price set beforehand in place.
        if (payload.activeModalName === null) entry.offerPrice = undefined
      },
    ),
    setOfferPrice: create.reducer((state, { payload }: PayloadAction<{ id: string; offerPrice?: number }>) => {
      const entry = state.state[payload.id]
      if (entry) entry.offerPrice = payload.offerPrice
    }),
    scrollToItem: create.reducer((state, { payload }: PayloadAction<{ sectionItem: SectionItem }>) => {
      state.scrollToItem = payload.sectionItem
    }),
    resetScrollToItem: create.reducer((state) => {
      delete state.scrollToItem
    }),
  }),
  extraReducers(builder) {
    builder
      .addCase(restoreSwipeBetweenListingsViewed.fulfilled, (state, { payload }) => {
        state.swipeBetweenListingsViewed = payload ?? false
      })
      .addCase(updateSwipeBetweenListingsViewed.fulfilled, (state, { meta }) => {
        // `meta.arg` is the value the thunk was called with, so the flag changes only once the
        // update has succeeded.
        state.swipeBetweenListingsViewed = meta.arg
      })
  },
})

export const { start, setActiveModal, setOfferPrice, scrollToItem, resetScrollToItem } = itemDetailSlice.actions
