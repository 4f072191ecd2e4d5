import { type AppThunk, useAppSelector } from '@/core/store/hooks'
import { emptyLoadable, type Loadable } from '@/core/store/loadable'
import type { AppState, PendingOperation } from '@/core/store/types'
import { type LoadOptions, useFirstLoad } from './useFirstLoad'

type Options<T> = LoadOptions & {
  /** May find nothing before the first load. */
  select: (state: AppState) => Loadable<T> | undefined
  load: () => AppThunk<PendingOperation>
}

/** Loads a slice's record when its screen is shown and on each return. `LoadableView` draws what this gives. */
export function useLoadable<T>({ select, ...options }: Options<T>) {
  const { status, data, failure } = useAppSelector(select) ?? emptyLoadable<T>()
  return { status, data, failure, ...useFirstLoad({ ...options, status, hasContent: data !== undefined }) }
}
