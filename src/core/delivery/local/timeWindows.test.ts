import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DateFormat } from '@/core/format/dateTime'
import { api } from '@/schema/api'
import { formatLocalTime, formatTimeLines, formatTimeSlot, groupByDay } from './timeWindows'

// March 2, 2026 is a Monday.
const at = (day: number, hour: number, minute = 0) =>
  new api.LocalTime({ timestamp: new Date(2026, 2, day, hour, minute).getTime() / 1000 })
const span = (from?: api.LocalTime, to?: api.LocalTime) => new api.TimeWindow({ from, to })
const plainSpaces = (text: string) => text.replace(/\u202f/g, ' ')

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 2, 7), toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

test('windows are grouped by calendar day and by the part of the day in which they start', () => {
  const starts = [at(2, 11, 59), at(4, 9), at(2, 12), at(2, 16, 59), at(2, 17), at(3, 10), at(11, 18), undefined]
  const days = groupByDay(
    'en-US',
    starts.map((from) => span(from)),
  )
  expect(days.map(({ title, data }) => [title, data.map((part) => part.length)])).toEqual([
    ['Today', [1, 2, 1]],
    ['Wednesday', [1, 0, 0]],
    ['Tomorrow', [1, 0, 0]],
    ['Wednesday 03/11', [0, 0, 1]],
  ])
})

test.each([
  [span(at(2, 9), at(2, 12)), 'time_slot', '9 am - 12 pm'],
  [span(at(3, 9, 30), at(3, 11)), 'with_day', 'Tomorrow 9:30 am - 11 am'],
  [span(at(5, 13)), 'with_day', 'Thursday 1 pm'],
] as const)('a window’s label %#', (window, kind, label) => {
  expect(plainSpaces(formatTimeSlot('en-US', window, kind))).toBe(label)
})

test('a summary line repeats the date only past midnight, and needs an end', () => {
  const windows = [span(at(3, 9), at(3, 11)), span(at(3, 13)), span(at(3, 23), at(4, 1)), span(undefined, at(5, 9))]
  expect(plainSpaces(formatTimeLines('en-US', windows)).split('\n')).toEqual([
    '03/03/26, 09:00 AM - 11:00 AM',
    '03/03/26, 11:00 PM - 03/04/26, 01:00 AM',
    '03/05/26, 09:00 AM',
  ])
})

test('a hand-over is read off the clock at its place', () => {
  const timezone = 'Pacific/Kiritimati'
  const time = (iso: string) => new api.LocalTime({ timestamp: Date.parse(iso) / 1000, timezone })
  vi.setSystemTime('2026-03-02T11:00Z')
  const start = time('2026-03-02T23:00Z')
  const window = span(start, time('2026-03-03T01:30Z'))

  expect(formatLocalTime('en-US', start, DateFormat.WEEKDAY_MONTH_AND_DAY)).toBe('Tue, 03/03')
  expect(plainSpaces(formatTimeSlot('en-US', window, 'with_day'))).toBe('Today 1 pm - 3:30 pm')
  expect(plainSpaces(formatTimeLines('en-US', [window]))).toBe('03/03/26, 01:00 PM - 03:30 PM')
  expect(groupByDay('en-US', [window])).toEqual([{ title: 'Today', data: [[], [window], []] }])
})
