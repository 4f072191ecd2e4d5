import { useEffect, useReducer, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useWindowDimensions } from 'react-native'
import { doNothing } from '@/core/api/errorHandlers'
import { calculateEarning } from '@/core/item/itemPrices'
import { useListingContext } from '@/core/listing/listingContext'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { useToast } from '@/core/ui/toast/useToast'
import { haptics } from '@/platform/haptics'
import type { api } from '@/schema/api'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { useListingForm, useListingSelector } from '../hooks/useListingForm'
import { usePriceValidation } from '../hooks/usePriceValidation'
import { sell_price_edit_comp } from '../listingEvents'
import { fetchAutoPriceDropConfig, fetchSalesFeeForPrice } from '../operations/priceOperations'
import { useIsSmartPricingInEffect, useIsSmartPricingPossible } from '../smart/smartPricingHooks'
import { makeIsValidShippingCostSelected, makeSelectSellingFees } from '../state/listingSelectors'
import { updatePrice, updateSmartPricing } from '../state/listingSlice'
import { initializePriceEntry, priceEntryReducer } from './priceEntry'

const SLIDER_PAUSE_MS = 300

/** Nothing reaches the form before Next. */
export function usePriceEdit() {
  const [entry, change] = usePriceSuggestionReducer()
  const hasAmount = !entry.isInputEmpty && !entry.isInputDebouncing
  const isResting = hasAmount && !(entry.isSliderVisible && entry.isSliderDebouncing)
  const [earnings, hasEarningsFailed, retryEarnings] = useEarnings({ price: isResting ? entry.price : 0 })
  const { errorMessage } = usePriceValidation({ price: hasAmount ? entry.price : 0, earnings })
  const onNextButtonPress = useNext(entry.price)

  const position = entry.isSliderVisible ? entry.position : undefined
  const shouldVibrate = entry.isSliderVisible && entry.shouldVibrate
  useEffect(() => {
    if (position === undefined) return
    if (shouldVibrate) haptics.lightImpact()
    const timer = setTimeout(() => change({ type: 'slidingPaused' }), SLIDER_PAUSE_MS)
    return () => clearTimeout(timer)
  }, [position, shouldVibrate, change])

  const canGoOn = hasAmount && entry.price > 0 && !errorMessage
  return { entry, earnings, hasEarningsFailed, errorMessage, canGoOn, change, retryEarnings, onNextButtonPress }
}

function usePriceSuggestionReducer() {
  const listingPrice = useListingForm((form) => form.sellItem.price)
  const suggestion = useListingForm((form) => form.priceSuggestion)
  const range = useListingForm((form) => form.priceRange)
  const windowWidth = useWindowDimensions().width
  return useReducer(priceEntryReducer, { listingPrice, suggestion, range, windowWidth }, initializePriceEntry)
}

function useEarnings({ price }: { price: number }) {
  const { id } = useListingContext()
  const { shippingFee } = useListingSelector(makeSelectSellingFees)
  const paysShipping = useListingSelector(makeIsValidShippingCostSelected)
  const [retries, setRetries] = useState(0)
  const [answer, setAnswer] = useState<{ price: number; retries: number; fees?: api.SalesFee[] }>()

  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      if (price === 0) return
      dispatchWAC(fetchSalesFeeForPrice({ id, price }), doNothing).then((outcome) => {
        if (fetchSalesFeeForPrice.fulfilled.match(outcome)) setAnswer({ price, retries, fees: outcome.payload.fees })
        else if (!outcome.meta.aborted) setAnswer({ price, retries })
      })
    },
    [id, price, retries],
  )

  const isCurrent = answer?.price === price && answer.retries === retries
  const salesFees = isCurrent ? answer.fees : undefined
  const earnings = salesFees && calculateEarning({ price, salesFees, shippingFee: paysShipping ? shippingFee : 0 })
  return [earnings, isCurrent && !salesFees, () => setRetries(retries + 1)] as const
}

function useNext(price: number) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const form = useHandleListingNavigation()
  const { showToast } = useToast()
  const { id } = useListingContext()
  const wasEnabled = useListingForm(({ smartPricing }) => smartPricing.isEnabled)
  const isPossible = useIsSmartPricingPossible(price)
  const isInEffect = useIsSmartPricingInEffect()
  const lacksConfig = isPossible === undefined

  // Without it Next switches smart pricing off, so a request that failed when the form opened is made again.
  useEffect(() => {
    if (lacksConfig) dispatch(fetchAutoPriceDropConfig({ id }))
  }, [dispatch, id, lacksConfig])

  return () => {
    if (!navigation.isFocused()) return
    dispatch(updatePrice({ id, price }))
    if (isPossible && isInEffect) return navigation.navigate('ListingSmartPricingSettings', { price })

    if (wasEnabled) runAfterNavigation(() => showToast(t('listing:smart-pricing.was-disabled')))
    dispatch(updateSmartPricing({ id, isEnabled: false, floorPrice: 0 }))
    dispatch(sell_price_edit_comp.trackThunk(id))
    form.navigate()
  }
}
