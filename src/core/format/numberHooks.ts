/*
 * Binds the number formats to the locale and currency in the store. The hooks follow that state as
 * it changes, while convertPrice reads it once per call and so also works outside a component.
 */
import { useMemo } from 'react'
import { storeRegistry } from '@/core/store/storeRegistry'
import { minorToMainUnits } from './money'
import { createCurrencyFormat, getNumberFormat, toCompactForm } from './numberFormats'
import { useLocalization } from './useLocalization'

const compactNumberFormat = { toCompactForm }

export function useFormatCurrency({ formatOptions }: { formatOptions?: Intl.NumberFormatOptions } = {}) {
  const { locale, currencyCode } = useLocalization()
  // Options are compared by identity, so an object literal written in the render makes a new
  // function every time.
  return useMemo(() => createCurrencyFormat(locale, currencyCode, formatOptions), [locale, currencyCode, formatOptions])
}

export const useNumberFormat = (options?: Intl.NumberFormatOptions) =>
  getNumberFormat(useLocalization().locale, options)

export const useCompactNumberFormat = () => compactNumberFormat

export function convertPrice(amount: number) {
  const currency = storeRegistry.get().getState().system.localization.currencyCode
  return { value: minorToMainUnits(amount, currency), currency }
}
