/*
 * Checks which pages count as the app's own, and that the generated script looks again at the page
 * it runs in.
 */
import { expect, test, vi } from 'vitest'
import { messageScript, trustedOriginOf } from './pageMessages'

test.each([
  ['https://help.vendaro.example/a?b', 'https://help.vendaro.example'],
  ['http://localhost:3000/a', 'http://localhost:3000'],
  ['http://localhost:3001/a', undefined],
  ['http://vendaro.example/', undefined],
  ['https://vendaro.example:8443/', undefined],
  ['https://outside.test/vendaro.example', undefined],
  ['about:blank', undefined],
  ['', undefined],
])('the token goes from %s to %s', (page, origin) => {
  // Bases are compared by origin, so the closing slash is harmless. "mistyped:3000" parses with
  // "mistyped" as its scheme and has the origin "null", as "about:blank" has; the two must not
  // match.
  expect(trustedOriginOf(page, ['http://localhost:3000/', 'mistyped:3000'])).toBe(origin)
})

test('a message reaches the page it was made for, and none that has loaded since', () => {
  // The quotes and the line break would end a string in the script if they were not escaped.
  const message = { type: 'accessToken', accessToken: `a"b'\n` } as const
  // The two parameters stand in for the globals that the script reads.
  const run = new Function('location', 'window', messageScript('https://vendaro.example', message))
  const postMessage = vi.fn()
  run({ origin: 'https://outside.test' }, { postMessage })
  run({ origin: 'https://vendaro.example' }, { postMessage })
  expect(postMessage.mock.calls).toEqual([[message, 'https://vendaro.example']])
})
