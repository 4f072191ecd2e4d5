import { backendNow } from '@/core/api/backendClock'
import { DateFormat, formatDateIn, wallClockIn } from '@/core/format/dateTime'
import { t } from '@/locales/i18n'
import type { api } from '@/schema/api'

/** How many windows a buyer must choose for a hand-over in person, and so how many must be on offer. */
export const MIN_NUMBER_OF_TIME_SLOTS = 3

export const PARTS_OF_DAY = ['morning', 'afternoon', 'evening'] as const

export type DayGroup = {
  title: string
  data: [morning: api.TimeWindow[], afternoon: api.TimeWindow[], evening: api.TimeWindow[]]
}

/** Hand-overs are read off the clock at their place, wherever the phone is. */
const toDate = ({ timestamp, timezone }: api.LocalTime) => wallClockIn(timezone, timestamp * 1000)

export const formatLocalTime = (locale: string, time: api.LocalTime, layout: DateFormat) =>
  formatDateIn(locale, toDate(time), layout)

/** Windows are known by their start. */
export const isSelected = ({ from }: api.TimeWindow, selected: readonly api.TimeWindow[]) =>
  !!from && selected.some((window) => window.from?.timestamp === from.timestamp)

export const isStillAhead = ({ from }: api.TimeWindow) => !!from && from.timestamp * 1000 > backendNow()

export function formatDayName(locale: string, time: api.LocalTime) {
  const date = toDate(time)
  const day = wallClockIn(time.timezone, backendNow())
  if (day.toDateString() === date.toDateString()) return t('local-delivery:today')
  day.setDate(day.getDate() + 1)
  if (day.toDateString() === date.toDateString()) return t('local-delivery:tomorrow')
  return formatDateIn(locale, date, DateFormat.WEEKDAY)
}

export function groupByDay(locale: string, windows: readonly api.TimeWindow[]) {
  const days = new Map<string, DayGroup>()
  for (const window of windows) {
    if (!window.from) continue
    const start = toDate(window.from)
    let day = days.get(start.toDateString())
    if (!day) {
      const name = formatDayName(locale, window.from)
      const isNameTaken = [...days.values()].some(({ title }) => title === name)
      const title = isNameTaken ? `${name} ${formatDateIn(locale, start, DateFormat.MONTH_AND_DAY)}` : name
      day = { title, data: [[], [], []] }
      days.set(start.toDateString(), day)
    }
    const [morning, afternoon, evening] = day.data
    if (start.getHours() < 12) morning.push(window)
    else (start.getHours() < 17 ? afternoon : evening).push(window)
  }
  return [...days.values()]
}

/** "9 am - 12:30 pm", and for "with_day" "Tomorrow 9 am - 12:30 pm". */
export function formatTimeSlot(locale: string, { from, to }: api.TimeWindow, kind: 'time_slot' | 'with_day') {
  if (!from) return ''
  const timeOf = (date: Date) =>
    formatDateIn(locale, date, date.getMinutes() === 0 ? DateFormat.HOUR : DateFormat.HOUR_AND_MINUTE).toLowerCase()
  const range = [from, ...(to ? [to] : [])].map((time) => timeOf(toDate(time))).join(' - ')
  return kind === 'time_slot' ? range : `${formatDayName(locale, from)} ${range}`
}

/** "9 AM - 12 PM" in every locale: partners offer full hours. */
export const formatFullHours = ({ from, to }: api.TimeWindow) =>
  [from, to].flatMap((time) => (time ? formatDateIn('en-US', toDate(time), DateFormat.HOUR) : [])).join(' - ')

export type TimeRange = { from?: api.LocalTime | null; to: api.LocalTime }

export function formatTimeRange(locale: string, { from, to }: TimeRange) {
  const format = (time: api.LocalTime, layout: DateFormat) => formatLocalTime(locale, time, layout)
  if (!from) return format(to, DateFormat.DATETIME)
  const isOneDay = format(from, DateFormat.DATE) === format(to, DateFormat.DATE)
  return `${format(from, DateFormat.DATETIME)} - ${format(to, isOneDay ? DateFormat.TIME : DateFormat.DATETIME)}`
}

export const formatTimeLines = (locale: string, windows: readonly api.TimeWindow[]) =>
  windows.flatMap(({ from, to }) => (to ? formatTimeRange(locale, { from, to }) : [])).join('\n')
