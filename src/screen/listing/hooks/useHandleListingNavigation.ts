import { useContext, useMemo } from 'react'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { ListingContext } from '@/core/listing/listingContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'

type Target = 'root' | 'details'

export const getDefaultListingScreen = (isLiteListing: boolean) => (isLiteListing ? 'LiteListing' : 'Listing')

export const useIsLiteListingEnabled = () => useExperiment('app-lite-listing') === BaseExperimentVariant.EXPERIMENT

/** The way back to the form. The lite form has its details on a page of their own. */
export function useHandleListingNavigation() {
  const navigation = useAppNavigation()
  const isEnabled = useIsLiteListingEnabled()
  // An open form keeps its kind when the flags are fetched anew, as at every sign-in.
  const isLite = useContext(ListingContext)?.isLiteListing ?? isEnabled

  return useMemo(() => {
    const routeOf = (target: Target) =>
      isLite && target === 'details' ? 'LiteListingOptionalDetails' : getDefaultListingScreen(isLite)
    return {
      navigate: (target: Target = 'root') => navigation.navigate(routeOf(target)),
      replace: (target: Target = 'root') => navigation.replace(routeOf(target)),
    }
  }, [navigation, isLite])
}
