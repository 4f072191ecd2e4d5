import { isDevEnvironment } from '../buildSettings'

/** A service and one of its calls or events, such as "braze.logCustomEvent". */
export type CallName = `${string}.${string}`
export const OUTCOMES = ['succeed', 'refuse', 'cancel', 'fail', 'hang'] as const
type Outcome = (typeof OUTCOMES)[number]
export type Setting = Outcome | { answer: unknown }
type CallRecord = { id: number; call: CallName; given: unknown; outcome: Outcome; time: number }
export type Subscription = { remove: () => void }

declare global {
  /** Set before the app loads, for the calls that it makes while it starts. */
  var STAND_IN_SETTINGS: Record<CallName, Setting> | undefined
  var standIns: typeof standInControl | undefined
}

// Counted for each call apart, so that a flood of breadcrumbs doesn't push out the one crash report.
const MAX_RECORDS = 100

const recordsByCall = new Map<CallName, CallRecord[]>()
const listeners = new Set<{ event: CallName; listener: (payload: unknown) => void }>()
let settings: Record<CallName, Setting> = {}
let lastId = 0

export const settingOf = (call: CallName): Setting => settings[call] ?? 'succeed'

export function record(call: CallName, given: unknown, outcome: Outcome) {
  const records = recordsByCall.get(call) ?? []
  if (records.push({ id: ++lastId, call, given, outcome, time: Date.now() }) > MAX_RECORDS) records.shift()
  recordsByCall.set(call, records)
}

export function listen(event: CallName, listener: (payload: unknown) => void): Subscription {
  const entry = { event, listener }
  listeners.add(entry)
  return { remove: () => void listeners.delete(entry) }
}

export const standInControl = {
  /** The calls whose name begins so, oldest first. */
  records: (prefix = '') =>
    [...recordsByCall]
      .flatMap(([call, records]) => (call.startsWith(prefix) ? records : []))
      .sort((a, b) => a.id - b.id),

  set(call: CallName, setting: Setting) {
    settings[call] = setting
  },

  /** Lets an event come in from a service. Gives the number of listeners that heard it. */
  emit(event: CallName, payload?: unknown) {
    const hearing = [...listeners].filter((entry) => entry.event === event)
    for (const { listener } of hearing) listener(payload)
    return hearing.length
  },

  reset() {
    recordsByCall.clear()
    settings = {}
  },
}

if (isDevEnvironment) {
  settings = { ...globalThis.STAND_IN_SETTINGS }
  globalThis.standIns = standInControl
}
