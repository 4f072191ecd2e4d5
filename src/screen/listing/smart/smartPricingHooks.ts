import { useState } from 'react'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { useListingForm } from '../hooks/useListingForm'
import { makeSelectIsSmartPricingAvailable, makeSelectSmartPricingFloorPriceRange } from '../state/listingSelectors'

export function useFloorPriceRange(price: number) {
  const { id } = useListingContext()
  return useMemoizedAppSelector(makeSelectSmartPricingFloorPriceRange, (state, select) => select(state, { id, price }))
}

/** Just above the bound there is no floor to choose. Undecided until the configuration has come. */
export function useIsSmartPricingPossible(price: number) {
  const { id } = useListingContext()
  const { min, max } = useFloorPriceRange(price)
  const isAvailable = useMemoizedAppSelector(makeSelectIsSmartPricingAvailable, (state, select) =>
    select(state, { id, price }),
  )
  return isAvailable && min <= max
}

/** The listing's own choice, else the seller's last one. */
export function useIsSmartPricingInEffect() {
  const byDefault = useAppSelector((state) => state.listing.settings.smartPricingIsEnabledDefault)
  return useListingForm((form) => form.smartPricing.isEnabled) ?? byDefault
}

/** A floor that no longer fits the price gives way to the suggested one. */
export function useSmartPricingInitialFloorPricing(price: number) {
  const { min, max } = useFloorPriceRange(price)
  const { floorPrice = 0, suggestion } = useListingForm((form) => form.smartPricing)
  return min <= floorPrice && floorPrice <= max ? floorPrice : (suggestion?.recommendedFloorPrice ?? 0)
}

/** An amount that follows `initial` until the seller types. An emptied field counts as 0. */
export function useMinimumPrice(initial: number) {
  const [typed, setTyped] = useState<number>()
  const [isSettling, setIsSettling] = useState(false)
  const value = typed ?? initial

  function onChange(amount: number | null | undefined) {
    setIsSettling(amount === undefined)
    setTyped(amount === undefined ? value : (amount ?? 0))
  }
  return { value, isTyped: typed !== undefined, isSettling, onChange }
}
