import { beforeEach, expect, test } from 'vitest'
import { UserCancelledError } from '@/util/errors'
import { standInControl } from './control'
import { createStandIn, StandInError } from './standIn'

const wallet = createStandIn('wallet')
const pay = () => wallet.ask('pay', { amount: 5 }, { succeed: () => 'paid' })

// Can be passed without its object because `reset` doesn't use `this`.
beforeEach(standInControl.reset)

test.each([
  ['refuse', StandInError],
  ['fail', StandInError],
  ['cancel', UserCancelledError],
] as const)('a call set to %s never looks like a success, and is recorded', async (outcome, errorClass) => {
  // The key is the service and the method joined by a dot; a setting under another name would
  // leave the call on `succeed`.
  standInControl.set('wallet.pay', outcome)
  await expect(pay()).rejects.toBeInstanceOf(errorClass)
  expect(standInControl.records('wallet')).toMatchObject([{ call: 'wallet.pay', given: { amount: 5 }, outcome }])
})

test('a flood of one call keeps its newest records and pushes out no other', async () => {
  await pay()
  for (let index = 0; index < 500; index++) wallet.tell('ping', index)
  const records = standInControl.records()
  // 500 pings are cut to their newest 100, numbered 400 to 499, and the one payment makes 101. It
  // comes first because records are sorted by id across calls.
  expect([records.length, records[0]?.call, records.at(-1)?.given]).toEqual([101, 'wallet.pay', 499])
})
