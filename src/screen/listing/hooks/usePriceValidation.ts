/*
 * Judges a price against the form's allowed range and then against the earnings it leaves. The
 * checks run in order and the first that applies decides. With a range of 5 to 100, a price of 3
 * is refused with the minimum; 5 and 100 themselves pass on to the earnings check.
 */
import { useTranslation } from 'react-i18next'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useListingForm } from './useListingForm'

/** Empty while there is no verdict yet. */
type PriceValidation = { isValid?: boolean; errorMessage?: string }

export function usePriceValidation({ price, earnings }: { price: number; earnings?: number }): PriceValidation {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const range = useListingForm((form) => form.priceRange)
  const refusal = (errorMessage: string) => ({ isValid: false, errorMessage })

  // Zero is invalid but carries no message.
  if (price === 0) return { isValid: false }
  if (!range) return {}
  if (price < range.min)
    return refusal(t('listing:validation.price.lower-than-minimum', { amount: formatCurrency(range.min) }))
  if (price > range.max)
    return refusal(t('listing:validation.price.higher-than-maximum', { amount: formatCurrency(range.max) }))
  if (earnings === undefined) return {}
  return earnings > 0 ? { isValid: true } : refusal(t('listing:validation.price.not-profitable'))
}
