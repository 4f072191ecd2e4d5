/*
 * Writes moments, ages and countdowns as text. Ages are measured against backendNow and not the
 * phone's own clock, and both ages and countdowns go through calculateTimeParts to find their
 * units. Intl formatters are costly to build, so two maps keep them for reuse. Mind the units:
 * formatPastTime and daysAgo deal in epoch seconds, the other exported functions in milliseconds.
 */
import { backendNow } from '@/core/api/backendClock'
import { t } from '@/locales/i18n'
import { toMS } from '@/util/toMS'

export const DateFormat = {
  WEEKDAY: 0,
  MONTH_AND_DAY: 1,
  MONTH_AND_YEAR: 2,
  DATE: 3,
  DATETIME: 4,
  TIME: 5,
  WEEKDAY_MONTH_AND_DAY: 6,
  HOUR: 7,
  HOUR_AND_MINUTE: 8,
  NAMED_MONTH_AND_DAY: 9,
} as const
export type DateFormat = (typeof DateFormat)[keyof typeof DateFormat]

const MONTH_AND_DAY = { month: '2-digit', day: '2-digit' } as const
const TIME = { hour: '2-digit', minute: 'numeric' } as const

const FIELDS: Record<DateFormat, Intl.DateTimeFormatOptions> = {
  [DateFormat.WEEKDAY]: { weekday: 'long' },
  [DateFormat.MONTH_AND_DAY]: MONTH_AND_DAY,
  [DateFormat.MONTH_AND_YEAR]: { month: '2-digit', year: 'numeric' },
  [DateFormat.DATE]: { ...MONTH_AND_DAY, year: '2-digit' },
  [DateFormat.DATETIME]: { ...MONTH_AND_DAY, year: '2-digit', ...TIME },
  [DateFormat.TIME]: TIME,
  [DateFormat.WEEKDAY_MONTH_AND_DAY]: { weekday: 'short', ...MONTH_AND_DAY },
  [DateFormat.HOUR]: { hour: 'numeric', hour12: true },
  [DateFormat.HOUR_AND_MINUTE]: { hour: 'numeric', minute: 'numeric', hour12: true },
  [DateFormat.NAMED_MONTH_AND_DAY]: { month: 'long', day: 'numeric' },
}

const formatters = new Map<string, Intl.DateTimeFormat>()

export function formatDateIn(locale: string, moment: number | Date, layout: DateFormat) {
  // A formatter keeps the time zone it was built in, and phones travel.
  const key = `${locale} ${layout} ${new Date().getTimezoneOffset()}`
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(locale, FIELDS[layout])
  formatters.set(key, formatter)
  return formatter.format(moment)
}

/**
 * h23 makes midnight 0; an hour of 24 would push the rebuilt date to the next day.
 */
const WALL_CLOCK = {
  year: 'numeric',
  month: 'numeric',
  day: 'numeric',
  hour: 'numeric',
  minute: 'numeric',
  hourCycle: 'h23',
} as const
const wallClocks = new Map<string, Intl.DateTimeFormat>()

/** What a clock in that time zone shows, as a date of the phone's own. An unknown zone counts as the phone's. */
export function wallClockIn(timeZone: string, moment: number) {
  try {
    const clock = wallClocks.get(timeZone) ?? new Intl.DateTimeFormat('en-US', { ...WALL_CLOCK, timeZone })
    wallClocks.set(timeZone, clock)
    // The order of names relies on en-US: 3/20/2026, 15:05 gives 3, 20, 2026, 15 and 5.
    const [month = 0, day, year = 0, hour, minute] = clock.format(moment).match(/\d+/g)?.map(Number) ?? []
    // Read only the local fields of this date: when the zones differ, its epoch value is not the
    // original moment.
    return new Date(year, month - 1, day, hour, minute)
  } catch {
    // Intl throws a RangeError for a zone it does not know.
    return new Date(moment)
  }
}

/**
 * 100,000 seconds give 1 day, 3 hours, 46 minutes and 40 seconds: each part after the days is what
 * the larger units leave over.
 */
const calculateTimeParts = (totalSeconds: number) => ({
  days: Math.floor(totalSeconds / 86_400),
  hours: Math.floor(totalSeconds / 3600) % 24,
  minutes: Math.floor(totalSeconds / 60) % 60,
  seconds: totalSeconds % 60,
})

export function formatPastTime(locale: string, epochSeconds: number, short = false) {
  // A phone's clock may be a little slow.
  const parts = calculateTimeParts(Math.max(0, Math.floor(backendNow() / 1000) - epochSeconds))
  if (parts.days >= 7) return formatDateIn(locale, epochSeconds * 1000, DateFormat.DATE)
  // Only the largest unit above zero is named, so 23 hours 59 minutes reads as 23 hours. Under a
  // minute there is none, which gives the text for now.
  const unit = (['days', 'hours', 'minutes'] as const).find((name) => parts[name] > 0)
  return unit ? t(`time:past.${unit}${short ? '' : '-ago'}`, { count: parts[unit] }) : t('time:past.now')
}

export const daysAgo = (days: number) => (backendNow() - toMS({ days })) / 1000

const COUNTDOWN_UNITS = ['days', 'hours', 'minutes', 'seconds'] as const

/** The two largest units ("1d 4h"), or the largest alone; null when no time is left. */
export function formatCountdown(millisecondsLeft: number, format?: 'short') {
  // The negated test also sends NaN to null.
  if (!(millisecondsLeft > 0)) return null
  // Rounding up shows 1 ms as 1s, and guarantees that the search below finds a unit above zero.
  const parts = calculateTimeParts(Math.ceil(millisecondsLeft / 1000))
  const largest = COUNTDOWN_UNITS.findIndex((unit) => parts[unit] > 0)
  // A zero after the largest unit is kept, as in 1d 0h. When seconds are the largest, the slice
  // ends with them.
  return COUNTDOWN_UNITS.slice(largest, largest + (format === 'short' ? 1 : 2))
    .map((unit) => t(`time:countdown.${unit}`, { count: parts[unit] }))
    .join(' ')
}
