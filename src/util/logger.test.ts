/*
 * Checks what reaches the reporter: errors arrive cut down to three fields, and a log call does
 * not throw. The reporter belongs to the module, so each test sets its own.
 */
import { expect, test } from 'vitest'
import { type LogEntry, Logger, setLogReporter } from './logger'

test('nothing of an error but its name, message and stack is handed on, wherever it stands', () => {
  const entries: LogEntry[] = []
  setLogReporter((entry) => entries.push(entry))
  const request = { headers: { Authorization: 'secret' } }
  // Puts the text in both places where an error can carry more: its `cause` and an added field.
  const error = Object.assign(new TypeError('refused', { cause: 'secret' }), { request })

  Logger.error(error)
  Logger.warn('failed', { error, nested: [{ error }] }, error)
  // Neither object is an `Error`. The first gives only its message, and the last, having none,
  // becomes "[object]".
  Logger.warn({ message: 'not an error', request }, undefined, { request })

  expect(entries.map((entry) => entry.message)).toEqual(['refused', 'failed', 'not an error'])
  expect(entries[0]?.error).toEqual({ name: 'TypeError', message: 'refused', stack: error.stack })
  expect(entries[1]?.context?.nested).toEqual([{ error: entries[0]?.error }])
  expect(JSON.stringify(entries)).not.toContain('secret')
})

test('neither a circular context nor a broken reporter fails the caller', () => {
  // The copying stops at a fixed depth, so the entry is finite and `JSON.stringify` can write it.
  const context: Record<string, unknown> = {}
  context.self = context
  let reported = ''
  setLogReporter((entry) => {
    // Noted before the throw, which shows that the reporter was reached.
    reported = JSON.stringify(entry)
    throw new Error('broken')
  })
  expect(() => Logger.warn('circle', context)).not.toThrow()
  expect(reported).toContain('circle')
})
