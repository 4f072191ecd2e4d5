import { useCallback, useMemo } from 'react'
import { useLocalization } from '@/core/format/useLocalization'
import { enterAmount, parseCurrency } from './amountText'

export function useMoneyLocale() {
  const { locale, currencyCode } = useLocalization()
  return useMemo(() => ({ locale, currencyCode }), [locale, currencyCode])
}

export function useParseCurrency() {
  const money = useMoneyLocale()
  return useCallback((text: string) => parseCurrency(text, money), [money])
}

/** For a field that keeps its text as typed: what it shows after a change. */
export function useEnterAmount() {
  const { locale } = useMoneyLocale()
  return useCallback((text: string, former: string) => enterAmount(text, former, locale), [locale])
}
