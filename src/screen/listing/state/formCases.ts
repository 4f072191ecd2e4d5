import type { ActionReducerMapBuilder } from '@reduxjs/toolkit'
import type { ListingSliceState, ListingState, RequestKind } from './listingState'

export type Builder = ActionReducerMapBuilder<ListingSliceState>
export type FormAction = { meta: { arg: string | { id: string }; requestId: string } }
type Change<Action> = (form: ListingState, action: Action, slice: ListingSliceState) => void

/** Changes the form that the operation was for, if it is still open. */
export const onForm =
  <Action extends FormAction>(change: Change<Action>) =>
  (slice: ListingSliceState, action: Action) => {
    const { arg } = action.meta
    const form = slice.state[typeof arg === 'string' ? arg : arg.id]
    if (form) change(form, action, slice)
  }

export const setting = (values: Partial<ListingState>) => onForm((form) => Object.assign(form, values))

export const asking = (kind: RequestKind, values?: Partial<ListingState>) =>
  onForm((form, { meta }) => {
    form.requestIds[kind] = meta.requestId
    Object.assign(form, values)
  })

/** Counts only while the question still holds. */
export const answering = <Action extends FormAction>(kind: RequestKind, change: Change<Action>) =>
  onForm<Action>((form, action, slice) => {
    if (form.requestIds[kind] === action.meta.requestId) change(form, action, slice)
  })
