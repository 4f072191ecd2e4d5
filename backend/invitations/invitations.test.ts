/*
 * Runs the invitation routes against a test backend. The first test walks one invitee through
 * purchases and sales, and after each step compares the milestones reached, the points earned and
 * both people's credit. Its steps build on each other, so their order and prices matter. The
 * second test covers the greeting in invitation mails and the daily limit.
 */
import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()
const [CORA, NOOR] = ['cora@example.com', 'new@example.com']
const OAKLAND = { city: 'Oakland', prefecture: 'CA', zipCode1: '94607' }

/**
 * Each call lists a new lamp and moves it straight to the given status, so repeated calls make
 * separate trades.
 */
async function sell(seller: string, buyer: string, price: number, status: 'TRADING' | 'SOLD_OUT') {
  const { id } = await backend.control.listItem({ seller, name: 'Lamp', price })
  await backend.control.changeItem({ id, status, buyer })
}

test('each milestone earns its credit once, and only complete orders count', async () => {
  const tokenOf = async (email: string) => (await backend.control.signIn(email)).token
  const [cora, noor] = [await tokenOf(CORA), await tokenOf(NOOR)]
  const body = new api.InvitationRequest({ ivCode: 'FRIEND1003' })
  await backend.call('POST /v1/invitation', api.Empty, { token: noor, body })

  const address = { firstName: 'Noor', familyName: 'Haddad', address1: '7 Carlsbad Road', ...OAKLAND }
  await backend.call('POST /v1/address/deliver', api.DeliverAddressListResponse, {
    token: noor,
    body: new api.DeliverAddressAddRequest(address),
  })
  const payPal = new api.PaymentMethodAddBraintreePaypalRequest({ nonce: 'sim.paypal' })
  await backend.call('POST /v1/payment/methods/braintree_paypal', api.PaymentMethodResponse, {
    token: noor,
    body: payPal,
  })

  // Reads the inviter's progress together with both credit totals, the inviter's first. The count
  // of reached milestones includes the sign-up, which pays nothing.
  async function standing() {
    const status = await backend.call('GET /v1/invitation/status', api.InvitationStatusPageResponse, { token: cora })
    const credits = await Promise.all(
      [cora, noor].map((token) => backend.call('GET /v1/credit', api.GetCreditResponse, { token })),
    )
    return {
      reached: status.invitations[0]?.inviteeMilestones.filter(({ completed }) => completed).length,
      earned: status.totalEarnedPoints,
      credits: credits.map(({ currentTotal }) => currentTotal),
    }
  }
  expect(await standing()).toEqual({ reached: 1, earned: 0, credits: [0, 0] })

  // This purchase is still in trade, so it doesn't count as completed and the first milestone
  // stays open.
  await sell('ben@example.com', NOOR, 2000, 'TRADING')
  expect(await standing()).toEqual({ reached: 1, earned: 0, credits: [0, 0] })

  // Trades with her inviter earn nothing.
  await sell(CORA, NOOR, 2000, 'SOLD_OUT')
  // At 20,000 cents this sale alone would pass the 10,000 mark if a sale to the inviter counted.
  await sell(NOOR, CORA, 20_000, 'SOLD_OUT')
  expect(await standing()).toEqual({ reached: 1, earned: 0, credits: [0, 0] })

  // Two purchases complete here, but the inviter's credit rises by 1000, not 2000.
  await sell('ben@example.com', NOOR, 2000, 'SOLD_OUT')
  await sell('ben@example.com', NOOR, 2000, 'SOLD_OUT')
  await sell(NOOR, 'ben@example.com', 6000, 'SOLD_OUT')
  // If sales still in trade counted, 6000 + 9000 would pass 10,000 and the second milestone would
  // show as reached below.
  await sell(NOOR, 'ben@example.com', 9000, 'TRADING')
  expect(await standing()).toEqual({ reached: 2, earned: 1000, credits: [1000, 0] })

  // 6000 + 4000 is exactly 10,000, which is enough. The inviter then has 1000 + 2000 and the
  // invitee gets 2000.
  await sell(NOOR, 'ben@example.com', 4000, 'SOLD_OUT')
  expect(await standing()).toEqual({ reached: 3, earned: 3000, credits: [3000, 2000] })
  // Both of her rewards end on one day.
  expect(await backend.call('GET /v1/credit', api.GetCreditResponse, { token: cora })).toMatchObject({
    nextExpirationAmount: 3000,
  })
  await backend.control.checkBooks()
})

test('a mail greets nobody with an advertisement, and ten a day are all', async () => {
  const { token } = await backend.control.signIn(CORA)
  const invite = (inviteeName: string, name = 'mia') => ({
    token,
    body: new api.SendInviteEmailRequest({ inviteeEmail: `${name}@example.org`, inviteeName }),
  })
  const send = (...given: Parameters<typeof invite>) =>
    backend.call('POST /v1/invitation/send_invite_email', api.SendInviteEmailResponse, invite(...given))
  await send('Mia')
  await send('Win $500 at evil.example')
  // Cutting each text at its first exclamation mark leaves the greeting alone.
  const texts = (await backend.control.outbox('mia@example.org')).map(({ text }) => text.replace(/!.*/, ''))
  expect(texts).toEqual(['Hi Mia', 'Hi there'])

  // Two mails went out above and eight follow, so the next one is the eleventh and is refused.
  for (const name of 'abcdefgh') await send('', name)
  expect(await backend.refusal('POST /v1/invitation/send_invite_email', invite(''))).toMatchObject({ status: 400 })
})
