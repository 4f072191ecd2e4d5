/*
 * Checks with fake timers when waiting tasks run. The interactions and tasks are kept in the
 * module and shared by the tests, so each test must let its own come to an end.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { beginInteraction, runAfterInteractions } from './interactions'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

test('a task waits for the last interaction, also one that begins later in the same tick', () => {
  const task = vi.fn()
  runAfterInteractions(task)
  // Both begin after the task was registered but before its timer fires, and still hold it back.
  const [first, second] = [beginInteraction(), beginInteraction()]
  first.end()
  // Ending the same handle twice must not count as the end of the other one.
  first.end()
  vi.advanceTimersByTime(1000)
  expect(task).not.toHaveBeenCalled()
  second.end()
  vi.advanceTimersByTime(0)
  expect(task).toHaveBeenCalledOnce()
})

test('a forgotten interaction ends by itself', () => {
  const task = vi.fn()
  beginInteraction()
  runAfterInteractions(task)
  // Just past the limit of 3000 ms, which leaves room for the timer that then starts the tasks.
  vi.advanceTimersByTime(3010)
  expect(task).toHaveBeenCalledOnce()
})

test('a cancelled or failing task leaves the others alone, and a new interaction holds the rest', () => {
  const ran: string[] = []
  runAfterInteractions(() => ran.push('cancelled'))()
  runAfterInteractions(() => {
    throw new Error('broken')
  })
  // `push` returns the new length, here 1, so the interaction does begin.
  runAfterInteractions(() => ran.push('opener') && beginInteraction())
  runAfterInteractions(() => ran.push('last'))
  vi.advanceTimersByTime(100)
  expect(ran).toEqual(['opener'])
  // Lets the opener's interaction, which nobody ends, reach its time limit.
  vi.runAllTimers()
  expect(ran).toEqual(['opener', 'last'])
})
