import type { AlertContent } from './alertTypes'

// The browser's kit has no alert of its own: alerts wait here until `AlertHost` draws them, one after the other.
let queue: AlertContent[] = []
const listeners = new Set<() => void>()

function setQueue(alerts: AlertContent[]) {
  queue = alerts
  for (const listener of listeners) listener()
}

export const queueAlert = (alert: AlertContent) => setQueue([...queue, alert])

export const removeAlert = (alert: AlertContent) => setQueue(queue.filter((other) => other !== alert))

export const getFirstAlert = () => queue[0]

export function subscribeToAlerts(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}
