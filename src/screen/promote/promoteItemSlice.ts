/*
 * Keeps the progress of each item's promotion, as a price drop for the public and as an offer to
 * its likers, in one entry per item id. Entries come into being with the first action for an item.
 * Screens set states through the reducers, while fulfilled requests fill in proposals, limits,
 * responses and completed tasks; the selectors at the end read them back.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { dropItemPrice, getItemPriceDrop, getLikeDetails } from '@/core/api/endpoints/item'
import {
  createOfferToLikers,
  validateItemOfferabilityToLikers,
  validateOfferToLikersPrice,
} from '@/core/api/endpoints/offer'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'

/**
 * The offer counts as loaded when every one of these is checked. A task added here also needs a
 * place that checks it, or loading would not finish.
 */
const LOADING_TASKS = [
  'LOAD_ITEM',
  'LOAD_LIKERS',
  'LOAD_OFFER_PRICE_LIMITS',
  'VALIDATE_LIKERS',
  'VALIDATE_INTENTION',
] as const

type OfferToLikersLoadingTask = (typeof LOADING_TASKS)[number]
type PromoteToPublicState = 'LOADING' | 'LOADED' | 'ERROR' | 'SUBMITTING' | 'DONE'
export type OfferToLikersState = PromoteToPublicState | 'CONFIRMING'

/**
 * Prices and limits are in cents. The limits stay undefined until their request is fulfilled, and
 * the price until the seller's choice has passed validation.
 */
type OfferToLikers = {
  state: OfferToLikersState
  price?: number
  lowestOfferPrice?: number
  highestOfferPrice?: number
  /**
   * A task is either true or absent, so checking one twice has no effect.
   */
  completedTasks: { tasks: Partial<Record<OfferToLikersLoadingTask, true>> }
  done: { response?: api.CreateOfferToLikersResponse }
  error?: string
}

type Entry = {
  promoteToPublic: { state: PromoteToPublicState; error?: string }
  offerToLikers: OfferToLikers
  priceDrop?: api.GetItemPriceDropResponse
}

type Item = { itemId: string }
type State = Record<string, Entry>

/**
 * Creates the entry on first use. It writes to the state it is given, so it belongs inside
 * reducers, where Immer supplies a draft; selectors use selectPromotion instead.
 */
function entryOf(state: State, { itemId }: Item) {
  state[itemId] ??= {
    promoteToPublic: { state: 'LOADING' },
    offerToLikers: { state: 'LOADING', completedTasks: { tasks: {} }, done: {} },
  }
  return state[itemId]
}

function check(state: State, item: Item, task: OfferToLikersLoadingTask) {
  entryOf(state, item).offerToLikers.completedTasks.tasks[task] = true
}

const initialState: State = {}

export const promoteItemSlice = createSlice({
  name: 'item',
  initialState,
  reducers: {
    checkOfferToLikersTask(state, { payload }: PayloadAction<Item & { task: OfferToLikersLoadingTask }>) {
      check(state, payload, payload.task)
    },
    // Takes two forms: a state with an optional error, or a patch of any fields.
    setOfferToLikersState(
      state,
      { payload }: PayloadAction<Item & (Pick<OfferToLikers, 'state' | 'error'> | { patch: Partial<OfferToLikers> })>,
    ) {
      const { offerToLikers } = entryOf(state, payload)
      // A patch touches just the fields it names, so an earlier error survives it. The void
      // matters: Immer throws when a reducer both changes its draft and returns another value.
      if ('patch' in payload) return void Object.assign(offerToLikers, payload.patch)
      offerToLikers.state = payload.state
      // Also written when no error is given, which clears the previous one.
      offerToLikers.error = payload.error
      // The next offer has to load and validate everything anew. A patch has returned before this
      // line and keeps the tasks.
      if (payload.state === 'DONE') offerToLikers.completedTasks = { tasks: {} }
    },
    setPromoteToPublicState(state, { payload }: PayloadAction<Item & Entry['promoteToPublic']>) {
      entryOf(state, payload).promoteToPublic = { state: payload.state, error: payload.error }
    },
  },
  extraReducers(builder) {
    builder
      .addCase(getItemPriceDrop.fulfilled, (state, { meta, payload }) => {
        entryOf(state, meta.arg).priceDrop = payload
      })
      .addCase(dropItemPrice.pending, (state, { meta }) => {
        // Leaving LOADED makes selectCanDropPrice false, so a second confirmation is refused while
        // this one runs.
        entryOf(state, meta.arg).promoteToPublic = { state: 'SUBMITTING' }
      })
      .addCase(dropItemPrice.fulfilled, (state, { meta }) => {
        const entry = entryOf(state, meta.arg)
        entry.promoteToPublic = { state: 'DONE' }
        // A used proposal is removed, so it cannot be confirmed again.
        entry.priceDrop = undefined
      })
      .addCase(dropItemPrice.rejected, (state, { meta }) => {
        // Back to LOADED rather than ERROR, so that the seller can confirm again.
        entryOf(state, meta.arg).promoteToPublic = { state: 'LOADED' }
      })
      .addCase(getLikeDetails.fulfilled, (state, { meta }) => check(state, meta.arg, 'LOAD_LIKERS'))
      .addCase(validateItemOfferabilityToLikers.fulfilled, (state, { meta }) =>
        check(state, meta.arg, 'VALIDATE_INTENTION'),
      )
      .addCase(validateOfferToLikersPrice.fulfilled, (state, { meta, payload }) => {
        const { offerToLikers } = entryOf(state, meta.arg.request)
        offerToLikers.lowestOfferPrice = payload.lowerLimitCents
        offerToLikers.highestOfferPrice = payload.higherLimitCents
        check(state, meta.arg.request, 'LOAD_OFFER_PRICE_LIMITS')
      })
      .addCase(createOfferToLikers.fulfilled, (state, { meta, payload }) => {
        // Sets the state without clearing the tasks; sendOfferToLikers does that with the DONE it
        // dispatches afterwards.
        const { offerToLikers } = entryOf(state, meta.arg.request)
        offerToLikers.state = 'DONE'
        offerToLikers.done = { response: payload }
      })
  },
})

export const { checkOfferToLikersTask, setOfferToLikersState, setPromoteToPublicState } = promoteItemSlice.actions

/**
 * Undefined until some action has created the item's entry, which is why readers use optional
 * chaining.
 */
export const selectPromotion = (state: AppState, { itemId }: Item): Entry | undefined => state.promoteItem[itemId]

export const makeSelectItemPriceDrop = () => (state: AppState, item: Item) => selectPromotion(state, item)?.priceDrop

export const makeSelectPromoteItemToLikersTasks = () => (state: AppState, item: Item) =>
  selectPromotion(state, item)?.offerToLikers.completedTasks.tasks

/**
 * False for an item without an entry, and with four of the five tasks checked.
 */
export const makeSelectPromoteItemToLikersTasksCompleted = () => (state: AppState, item: Item) =>
  LOADING_TASKS.every((task) => selectPromotion(state, item)?.offerToLikers.completedTasks.tasks[task])
