import {
  type Combiner,
  createSelectorCreator,
  type GetParamsFromSelectors,
  lruMemoize,
  type Selector,
  type SelectorArray,
} from 'reselect'
import { isEqual } from '@/util/values'
import type { AppState } from './types'

function createAppSelectorCreator(memoize: typeof lruMemoize, equalityCheck: (a: unknown, b: unknown) => boolean) {
  const createSelector = createSelectorCreator({
    memoize,
    memoizeOptions: { equalityCheck },
    argsMemoize: lruMemoize,
    devModeChecks: { identityFunctionCheck: 'never', inputStabilityCheck: 'never' },
  })

  function create<Inputs extends SelectorArray<AppState>, Result>(
    name: string,
    inputs: [...Inputs],
    combine: Combiner<Inputs, Result>,
  ): Selector<AppState, Result, GetParamsFromSelectors<Inputs>>
  function create(name: string, inputs: Selector<AppState>[], combine: (...values: unknown[]) => unknown) {
    return Object.defineProperty(createSelector(inputs, combine), 'name', { value: name })
  }
  return create
}

/** `createAppSelector('name', [(state) => …, (_, props: Props) => …], (a, b) => …)`; the name shows in debuggers. */
export const createAppSelector = createAppSelectorCreator(lruMemoize, Object.is)

/** Keeps its result while its inputs stay equal field by field. */
export const createDeepEqualSelector = createAppSelectorCreator(lruMemoize, isEqual)
