import type { GetThunkAPI, Store, ThunkDispatch, UnknownAction } from '@reduxjs/toolkit'
import type { AppState } from '@/app/rootReducer'

export type { AppState }

export type ExtraArgument = Record<string, never>
export type AppDispatch = ThunkDispatch<AppState, ExtraArgument, UnknownAction>
export type AppStore = Omit<Store<AppState>, 'dispatch'> & { dispatch: AppDispatch }

export type OperationConfig = { state: AppState; dispatch: AppDispatch; extra: ExtraArgument; rejectValue: unknown }

/** What an operation's body gets beside its argument. */
export type OperationContext = Pick<
  GetThunkAPI<OperationConfig>,
  'dispatch' | 'getState' | 'extra' | 'signal' | 'requestId'
>

/** What dispatching an operation gives: it settles with the final action and never fails. */
export type PendingOperation = Promise<unknown> & { requestId: string; abort: () => void }

export const isPendingOperation = (value: unknown): value is PendingOperation =>
  value instanceof Promise && 'abort' in value && 'requestId' in value
