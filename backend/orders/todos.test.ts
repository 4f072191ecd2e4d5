/*
 * Sets a fake clock to chosen moments and checks the text that `timeToAct` gives just before and
 * at the points where it changes.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { HOUR } from '../frame/time.ts'
import type { OrderRow } from './orders.ts'
import { formatHour } from './orderTexts.ts'
import { timeToAct } from './todos.ts'

const at = (time: string) => Date.parse(time) / 1000
const setClock = (time: number) => vi.useFakeTimers({ now: time * 1000 })

afterEach(() => vi.useRealTimers())

test.each([
  ['2027-01-03T20:00Z', 'Jan 3'],
  ['2027-01-04T03:59Z', 'Jan 3'],
  ['2027-01-04T04:00Z', formatHour(at('2027-01-05T01:30Z'))],
])('at %s, a step until 8:30 PM on January 4 in New York is to be taken by %s', (time, text) => {
  // Due is 15:30 on January 4 in Honolulu, so the day limit is January 4. At 04:00Z Puerto Rico
  // reaches it, and the hour replaces the day.
  setClock(at(time))
  const order = { state: 'delivered', created: at('2026-12-28'), due: at('2027-01-05T01:30Z') } as OrderRow
  expect(timeToAct(order)).toBe(text)
})

test('a pickup is due when its hours begin, then when they end, and after them with the order', () => {
  const created = at('2027-01-04T17:00Z')
  const pickup = { from: 3 * HOUR, to: 5 * HOUR }
  const order = { state: 'ready', way: 'local', created, due: created + 48 * HOUR, pickup } as OrderRow
  const texts = [2, 4, 6].map((hours) => {
    setClock(created + hours * HOUR)
    return timeToAct(order)
  })
  // After 6 hours both pickup times are past; the order's end on January 6 gives the whole day
  // before.
  expect(texts).toEqual([formatHour(created + pickup.from), formatHour(created + pickup.to), 'Jan 5'])
})
