/*
 * Binds the date and time functions to the user's locale. The returned format objects change only
 * with the locale, so they can stand in dependency lists without causing needless runs.
 */
import { useMemo } from 'react'
import { backendNow } from '@/core/api/backendClock'
import { type DateFormat, daysAgo, formatCountdown, formatDateIn, formatPastTime } from './dateTime'
import { useInterval, useRedrawWithClock } from './useInterval'
import { useLocalization } from './useLocalization'

export { DateFormat } from './dateTime'
export { useInterval }

export function useDateTimeFormat() {
  const { locale } = useLocalization()
  return useMemo(
    () => ({ formatDate: (moment: number | Date, layout: DateFormat) => formatDateIn(locale, moment, layout) }),
    [locale],
  )
}

export function usePastTimeFormat() {
  const { locale } = useLocalization()
  // The memoized object does not change as time passes, so a shown age would go stale without
  // this.
  useRedrawWithClock()
  return useMemo(
    () => ({ format: (epochSeconds: number, short = false) => formatPastTime(locale, epochSeconds, short), daysAgo }),
    [locale],
  )
}

/** The time left until `timestamp` (milliseconds), or null once it has passed. */
export function useFormattedCountdown({ timestamp, format }: { timestamp: number; format?: 'short' }) {
  // A timestamp already past makes the interval inactive from the first draw.
  return useInterval({ active: timestamp > backendNow(), callback: (now) => formatCountdown(timestamp - now, format) })
}
