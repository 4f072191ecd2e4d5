import { useCallback, useMemo } from 'react'
import { useLocalization } from '@/core/format/useLocalization'
import { parseCurrency } from './amountText'

export function useMoneyLocale() {
  const { locale, currencyCode } = useLocalization()
  return useMemo(() => ({ locale, currencyCode }), [locale, currencyCode])
}

export function useParseCurrency() {
  const money = useMoneyLocale()
  return useCallback((text: string) => parseCurrency(text, money), [money])
}
