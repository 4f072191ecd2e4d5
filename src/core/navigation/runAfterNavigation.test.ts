import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { beginInteraction } from '@/util/interactions'
import { runAfterNavigation } from './runAfterNavigation'

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('requestAnimationFrame', (task: () => void) => setTimeout(task, 16))
  vi.stubGlobal('cancelAnimationFrame', clearTimeout)
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test.each([
  ['a transition that starts with the next drawing', 300, 311],
  ['two seconds at most', 2900, 2000],
])('waits for %s, and runs once', (_, transitionMs, dueMs) => {
  const callback = vi.fn()
  runAfterNavigation(callback)
  setTimeout(() => setTimeout(beginInteraction().end, transitionMs), 10)

  vi.advanceTimersByTime(dueMs - 2)
  expect(callback).not.toHaveBeenCalled()
  vi.advanceTimersByTime(2)
  expect(callback).toHaveBeenCalledOnce()
  vi.runAllTimers()
  expect(callback).toHaveBeenCalledOnce()
})
