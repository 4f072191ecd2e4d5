import { Logger } from './logger'

type InteractionHandle = { end: () => void }

// A handle that its owner forgets must not hold every waiting task for good.
const MAX_INTERACTION_MS = 3000

const held = new Set<InteractionHandle>()
const waiting = new Set<{ task: () => void }>()

function runWaitingTasks() {
  for (const entry of waiting) {
    if (held.size > 0) return
    waiting.delete(entry)
    try {
      entry.task()
    } catch (error) {
      Logger.error(error)
    }
  }
}

// Never in the caller's own tick: a transition that the same press starts is waited for too.
const scheduleWaitingTasks = () => setTimeout(runWaitingTasks, 0)

/** Marks a transition, such as a closing modal, that `runAfterInteractions` waits for. */
export function beginInteraction(): InteractionHandle {
  const handle = {
    end() {
      clearTimeout(timer)
      if (held.delete(handle)) scheduleWaitingTasks()
    },
  }
  const timer = setTimeout(handle.end, MAX_INTERACTION_MS)
  held.add(handle)
  return handle
}

/** Returns the function that cancels the task. */
export function runAfterInteractions(task: () => void): () => void {
  const entry = { task }
  waiting.add(entry)
  scheduleWaitingTasks()
  return () => void waiting.delete(entry)
}
