import { DateFormat, formatDateIn } from '@/core/format/dateTime'
import { t } from '@/locales/i18n'
import type { api } from '@/schema/api'

/** How many windows a buyer must choose for a hand-over in person, and so how many must be on offer. */
export const MIN_NUMBER_OF_TIME_SLOTS = 3

export const PARTS_OF_DAY = ['morning', 'afternoon', 'evening'] as const

export type DayGroup = {
  title: string
  data: [morning: api.TimeWindow[], afternoon: api.TimeWindow[], evening: api.TimeWindow[]]
}

export const toDate = ({ timestamp }: api.LocalTime) => new Date(timestamp * 1000)

/** Windows are known by their start. */
export const isSelected = ({ from }: api.TimeWindow, selected: readonly api.TimeWindow[]) =>
  !!from && selected.some((window) => window.from?.timestamp === from.timestamp)

export const isStillAhead = ({ from }: api.TimeWindow) => !!from && toDate(from) > new Date()

function isDaysFromToday(date: Date, days: number) {
  const day = new Date()
  day.setDate(day.getDate() + days)
  return day.toDateString() === date.toDateString()
}

const isToday = (date: Date) => isDaysFromToday(date, 0)
const isTomorrow = (date: Date) => isDaysFromToday(date, 1)

export function formatDayName(locale: string, date: Date) {
  if (isToday(date)) return t('local-delivery:today')
  return isTomorrow(date) ? t('local-delivery:tomorrow') : formatDateIn(locale, date, DateFormat.WEEKDAY)
}

export function groupByDay(locale: string, windows: readonly api.TimeWindow[]) {
  const days = new Map<string, DayGroup>()
  for (const window of windows) {
    if (!window.from) continue
    const start = toDate(window.from)
    let day = days.get(start.toDateString())
    if (!day) {
      const name = formatDayName(locale, start)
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
  return kind === 'time_slot' ? range : `${formatDayName(locale, toDate(from))} ${range}`
}

/** "9 AM - 12 PM" in every locale: partners offer full hours. */
export const formatFullHours = ({ from, to }: api.TimeWindow) =>
  [from, to].flatMap((time) => (time ? formatDateIn('en-US', toDate(time), DateFormat.HOUR) : [])).join(' - ')

export type TimeRange = { fromTimestamp?: number; toTimestamp: number }

export function formatTimeRange(locale: string, { fromTimestamp, toTimestamp }: TimeRange) {
  const format = (seconds: number, layout: DateFormat) => formatDateIn(locale, seconds * 1000, layout)
  if (fromTimestamp === undefined) return format(toTimestamp, DateFormat.DATETIME)
  const isOneDay = format(fromTimestamp, DateFormat.DATE) === format(toTimestamp, DateFormat.DATE)
  const end = format(toTimestamp, isOneDay ? DateFormat.TIME : DateFormat.DATETIME)
  return `${format(fromTimestamp, DateFormat.DATETIME)} - ${end}`
}

export const formatTimeLines = (locale: string, windows: readonly api.TimeWindow[]) =>
  windows
    .flatMap(({ from, to }) =>
      to ? formatTimeRange(locale, { fromTimestamp: from?.timestamp, toTimestamp: to.timestamp }) : [],
    )
    .join('\n')
