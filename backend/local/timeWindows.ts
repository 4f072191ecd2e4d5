import { api } from '../../src/schema/api.ts'
import { HOUR, now } from '../frame/time.ts'
import type { LocalChoice, TimeSpan } from '../orders/orders.ts'

const DAYS_AHEAD = 4
const WINDOW_LENGTH = 2 * HOUR
const START_HOURS = [9, 11, 13, 15, 17]
/** A driver who has further to go than this doesn't get there before noon. */
const MORNING_MILES = 15

function windowsOn(daysFromToday: number, miles: number): TimeSpan[] {
  const day = new Date(now() * 1000)
  day.setDate(day.getDate() + daysFromToday)
  return START_HOURS.filter((hour) => hour >= 12 || miles <= MORNING_MILES).map((hour) => {
    const from = day.setHours(hour, 0, 0, 0) / 1000
    return { from, to: from + WINDOW_LENGTH }
  })
}

/** From tomorrow on, by the clock of the machine that the backend runs on. */
export const offeredWindows = (miles: number) =>
  Array.from({ length: DAYS_AHEAD }, (_, index) => windowsOn(index + 1, miles)).flat()

export const isAhead = ({ from }: TimeSpan) => from > now()

/** The buyer wants to receive the item in person, but all the times that they chose have begun. */
export const hasNoTimeLeft = (choice: LocalChoice | null) =>
  choice?.receiveType === api.LocalReceiveType.IN_PERSON && !choice.windows.some(isAhead)

/** What was offered before midnight still counts until it begins. */
export const bookableWindows = (miles: number) => [...windowsOn(0, miles).filter(isAhead), ...offeredWindows(miles)]

export const isAmong = (spans: TimeSpan[], span: TimeSpan) =>
  spans.some(({ from, to }) => from === span.from && to === span.to)

export const toLocalTime = (timestamp: number) =>
  new api.LocalTime({ timestamp, timezone: Intl.DateTimeFormat().resolvedOptions().timeZone })

export const toTimeWindow = ({ from, to }: TimeSpan) =>
  new api.TimeWindow({ from: toLocalTime(from), to: toLocalTime(to) })

/** A number that is too large for a time arrives as a bigint. */
export const toTimeSpan = (window: api.TimeWindow | null): TimeSpan => ({
  from: Number(window?.from?.timestamp ?? 0),
  to: Number(window?.to?.timestamp ?? 0),
})
