/*
 * Splits ounces into pounds and ounces, joins them again, and writes a weight as text.
 */
import { useMemo } from 'react'
import { useTranslation } from 'react-i18next'

export const POUND_MULTIPLIER = 16
const MAX_OUNCES_SHOWN = 3

export type WeightInput = { pounds: number; ounces: number }

/**
 * 35 ounces become 2 pounds and 3 ounces, which calculateWeightInOunces turns back into 35.
 */
export const convertWeightInOuncesToPoundsAndOunces = (weight: number): WeightInput => ({
  pounds: Math.floor(weight / POUND_MULTIPLIER),
  ounces: weight % POUND_MULTIPLIER,
})

export const calculateWeightInOunces = ({ pounds, ounces }: WeightInput) => pounds * POUND_MULTIPLIER + ounces

export function useWeightFormat() {
  const { t } = useTranslation()
  return useMemo(
    () => ({
      // The pounds are a plain quotient and are not rounded: 3 stays in ounces, 4 reads as 0.25
      // pounds and 24 as 1.5.
      format: (ounces: number) =>
        ounces > MAX_OUNCES_SHOWN ? `${ounces / POUND_MULTIPLIER} ${t('unit:pound')}` : `${ounces} ${t('unit:ounce')}`,
    }),
    [t],
  )
}
