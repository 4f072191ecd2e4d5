import { runAfterInteractions } from '@/util/interactions'

const MAX_WAIT_MS = 2000

/** Runs the callback once, when the running transitions are over. */
export function runAfterNavigation(callback: () => void): { cancel: () => void } {
  let stopWaiting: (() => void) | undefined
  // A stack starts its transition only once the new state is drawn.
  const frame = requestAnimationFrame(() => {
    stopWaiting = runAfterInteractions(run)
  })
  const deadline = setTimeout(run, MAX_WAIT_MS)

  function cancel() {
    cancelAnimationFrame(frame)
    clearTimeout(deadline)
    stopWaiting?.()
  }

  function run() {
    cancel()
    callback()
  }

  return { cancel }
}
