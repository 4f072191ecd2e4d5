import { useCallback, useMemo } from 'react'
import { useRedrawWithClock } from '@/core/format/useInterval'
import { useLocalization } from '@/core/format/useLocalization'
import type { api } from '@/schema/api'
import { formatTimeLines, formatTimeRange, formatTimeSlot, groupByDay, type TimeRange } from './timeWindows'

export function useCalculateTimeSlots(windows: readonly api.TimeWindow[] | undefined) {
  const { locale } = useLocalization()
  useRedrawWithClock()
  return groupByDay(locale, windows ?? [])
}

export function useCalculateTimeSlotLabel() {
  const { locale } = useLocalization()
  useRedrawWithClock()
  return useCallback(
    (window: api.TimeWindow, kind: 'time_slot' | 'with_day' = 'time_slot') => formatTimeSlot(locale, window, kind),
    [locale],
  )
}

export function useFormattedLocalTime() {
  const { locale } = useLocalization()
  return useMemo(() => ({ format: (range: TimeRange) => formatTimeRange(locale, range) }), [locale])
}

export function useLocalDeliveryDetailsTimeslotsFormatter() {
  const { locale } = useLocalization()
  return useMemo(() => ({ format: (windows: readonly api.TimeWindow[]) => formatTimeLines(locale, windows) }), [locale])
}

export function useLocalDeliveryDetailsFormatter() {
  const times = useLocalDeliveryDetailsTimeslotsFormatter()
  return useMemo(
    () => ({
      format: (phone: string, location: string, windows: readonly api.TimeWindow[]) =>
        [phone, location.trim(), times.format(windows)].filter(Boolean).join('\n\n'),
    }),
    [times],
  )
}
