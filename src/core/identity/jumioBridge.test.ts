/*
 * Runs startJumioSdk against a simulated native module, whose calls can be set to an outcome and
 * whose events can be emitted by hand. Besides the result or error code, the tests check that no
 * listener stays behind.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { standInControl } from '@/platform/stand-in/control'
import { getJumioSdkError, startJumioSdk } from './jumioBridge'

const start = () => startJumioSdk({ token: 'secret', datacenter: 'US' })
/**
 * Emits both events and adds up what emit returns, which is 0 once nobody listens.
 */
const remainingListeners = () => standInControl.emit('jumio.EventResult') + standInControl.emit('jumio.EventError')

beforeEach(standInControl.reset)

test('a result that comes at once is heard, and the session token is not recorded', async () => {
  expect((await start()).workflowExecutionId).toMatch(/^sim\.workflow\./)
  expect(remainingListeners()).toBe(0)
  expect(JSON.stringify(standInControl.records())).not.toContain('secret')
})

test('a result without a usable id is no failure', async () => {
  standInControl.set('jumio.start', 'hang')
  const run = start()
  // The listeners are added only after initialize has resolved, so the event is sent again until
  // one hears it. The id 7 is not a string and therefore reads as null.
  await vi.waitUntil(() => standInControl.emit('jumio.EventResult', { workflowId: 7 }), { interval: 1 })
  expect(await run).toEqual({ workflowExecutionId: null })
})

test.each([
  ['jumio.start', 'cancel', 'G000000'],
  ['jumio.start', 'fail', null],
  ['jumio.initialize', 'fail', null],
] as const)('%s set to %s fails with the code %s and leaves no listener', async (call, outcome, code) => {
  standInControl.set(call, outcome)
  expect(await start().catch(getJumioSdkError)).toMatchObject({ code })
  expect(remainingListeners()).toBe(0)
})
