/**
 * Turns a log call into a plain entry and hands it to the one reporter that the module holds; in
 * development it also prints to the console. `logAt` builds the entry: `describe` finds the text,
 * `scrubFields` copies the context, and `summarize` cuts an error down to its name, message and
 * stack. Without a reporter the entry goes no further.
 */
type LogLevel = 'warn' | 'error'
type LogContext = Record<string, unknown>
type ErrorSummary = { name: string; message: string; stack?: string }
export type LogEntry = { level: LogLevel; message: string; context?: LogContext; error?: ErrorSummary }
type LogReporter = (entry: LogEntry) => void

/**
 * The context's own values stand at depth 0, so objects at depths 0 to 3 are copied and one at
 * depth 4 becomes "[object]". This also ends a context that contains itself.
 */
const MAX_DEPTH = 4

let report: LogReporter | undefined

export function setLogReporter(reporter: LogReporter | undefined) {
  report = reporter
}

// An error's other fields (its cause, a failed request) can hold passwords and tokens.
function summarize(error: unknown): ErrorSummary {
  if (error instanceof Error) return { name: error.name, message: error.message, stack: error.stack }
  return { name: 'Error', message: describe(error) }
}

/**
 * Anything can be thrown or logged: an object gives its `message` if that is a text, and no other
 * field.
 */
function describe(value: unknown): string {
  if (typeof value !== 'object' || value === null) return String(value)
  return 'message' in value && typeof value.message === 'string' ? value.message : '[object]'
}

function scrub(value: unknown, depth: number): unknown {
  // Comes before the depth check, so an error at the limit still keeps its summary.
  if (value instanceof Error) return summarize(value)
  if (typeof value !== 'object' || value === null) return value
  if (depth === MAX_DEPTH) return '[object]'
  return Array.isArray(value) ? value.map((entry) => scrub(entry, depth + 1)) : scrubFields(value, depth + 1)
}

const scrubFields = (record: object, depth = 0): LogContext =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [key, scrub(value, depth)]))

const logAt = (level: LogLevel) => (message: unknown, context?: LogContext, error?: unknown) => {
  try {
    // An error given as the third argument wins over one given as the message.
    const failure = error ?? (message instanceof Error ? message : undefined)
    const entry: LogEntry = {
      level,
      message: describe(message),
      context: context && scrubFields(context),
      error: failure === undefined ? undefined : summarize(failure),
    }
    // The filter keeps a missing context or stack from being printed as `undefined`.
    if (__DEV__) console[level](...[entry.message, entry.context, entry.error?.stack].filter(Boolean))
    report?.(entry)
  } catch {
    // Callers log from their own failure paths, so logging must never add a failure.
  }
}

export const Logger = { warn: logAt('warn'), error: logAt('error') }
