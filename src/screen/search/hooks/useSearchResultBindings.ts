/*
 * Prepares the state behind a result screen. The route's parameters are written into the search
 * instance as soon as it exists, and the screen's side data, the local partners and, for the
 * balance hint, the user's sales, is loaded independently of it.
 */
import { useEffect } from 'react'
import { getUserSales } from '@/core/api/endpoints/sales'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useSearchInstance } from '@/core/search/hooks/useSearchInstance'
import { getLocalAvailablePartners } from '@/core/search/operations/searchOperations'
import { searchActions } from '@/core/search/state/searchSlice'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import type { SearchResultParams } from '../routes'

/**
 * Compares for equality, so a variant above the experiment doesn't show the hint.
 */
export const useShowsBalanceHint = () => useExperiment('app-intro-balance-hint') === BaseExperimentVariant.EXPERIMENT

/** Gives a result route its search instance, copies the route's parameters into it and loads what stands beside it. */
export function useSearchResultBindings(id: string, { criteria, searchType, searchConditionId }: SearchResultParams) {
  const dispatch = useAppDispatch()
  const exists = useSearchInstance(id)
  const isSignedIn = useAppSelector(selectCurrentUserID) !== undefined
  // The hook stands on the left, so that it is called in every render. Behind `isSignedIn` it
  // would be skipped for signed-out users and break the order of hooks.
  const needsBalance = useShowsBalanceHint() && isSignedIn

  // Each parameter has an effect of its own, so that a change of one doesn't write the others
  // again. In a shared effect, a new search type would also put the route's criteria back over any
  // the user has changed since. `exists` is a dependency because the copy has to wait for the
  // instance.
  useEffect(() => {
    if (exists) dispatch(searchActions.updateCriteria({ id, criteria }))
  }, [dispatch, exists, id, criteria])

  useEffect(() => {
    if (exists) dispatch(searchActions.updateSearchType({ id, searchType }))
  }, [dispatch, exists, id, searchType])

  useEffect(() => {
    if (exists) dispatch(searchActions.updateSearchConditionId({ id, searchConditionId }))
  }, [dispatch, exists, id, searchConditionId])

  useEffect(() => {
    dispatch(getLocalAvailablePartners())
  }, [dispatch])

  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      // Runs again when the user signs in while the screen is open, since `needsBalance` then
      // turns true.
      if (needsBalance) dispatchWAC(getUserSales())
    },
    [needsBalance],
  )
}
