import { useCallback, useMemo } from 'react'
import { useLocalization } from '@/core/format/useLocalization'
import { parseCurrency, printFriendly } from './amountText'

export function useMoneyLocale() {
  const { locale, currencyCode } = useLocalization()
  return useMemo(() => ({ locale, currencyCode }), [locale, currencyCode])
}

export function useParseCurrency() {
  const money = useMoneyLocale()
  return useCallback((text: string) => parseCurrency(text, money), [money])
}

export function usePrintFriendlyFormatter() {
  const money = useMoneyLocale()
  return useMemo(() => ({ format: (amount: number, typed?: string) => printFriendly(amount, money, typed) }), [money])
}
