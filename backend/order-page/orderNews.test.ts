import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { DAY } from '../frame/time.ts'
import type { OrderStep } from '../orders/orderSteps.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()
const [ANA, BEN] = ['ana@example.com', 'ben@example.com']

/** Ana buys a lamp of Ben's, and both have a phone that shows notifications. */
async function openSale(isLocal = false) {
  const phones = new Map<string, string>()
  for (const email of [ANA, BEN]) {
    const { token, user } = await backend.control.signIn(email)
    const body = new api.PushTokenRequest({ pushToken: email })
    await backend.call('POST /v1/push/token', api.PushTokenResponse, { token, body })
    phones.set(user.id, email)
  }
  const { id } = await backend.control.listItem({ seller: BEN, name: 'Lamp', isLocal })
  const order = await backend.control.placeOrder({ buyer: ANA, itemIds: [id], isLocal })
  let count = 0
  return {
    take: (step: OrderStep) => backend.control.moveOrder({ id: order.id, step }),
    /** Since the last time, as "who: what". */
    async news() {
      const all = (await backend.control.outbox()).filter(({ channel }) => channel === 'push')
      const latest = all.slice(count).map(({ recipient, text }) => `${phones.get(recipient)} ${text}`)
      count = all.length
      return latest
    },
  }
}

const heard = (...texts: [email: string, text: string][]) =>
  texts.map(([email, text]) => expect.stringContaining(`${email} Lamp: ${text}`))

test('whoever didn’t take a step hears of it in the words of the order’s page', async () => {
  const { take, news } = await openSale()
  expect(await news()).toEqual(heard([BEN, 'Create your label. Ana has paid.']))
  await take('requestCancel')
  expect(await news()).toEqual(heard([BEN, 'Ana asks to cancel.']))
  await take('withdrawCancel')
  expect(await news()).toEqual(heard([BEN, 'Create your label. Ana is keeping the order.']))
  await take('prepare')
  expect(await news()).toEqual([])
  await take('requestCancel')
  await news()
  await take('withdrawCancel')
  expect(await news()).toEqual(heard([BEN, 'Ship your package. Ana is keeping the order.']))
  await take('ship')
  expect(await news()).toEqual(heard([ANA, 'On its way. Ben has sent your order.']))
  await take('deliver')
  expect(await news()).toEqual(
    expect.arrayContaining(heard([ANA, 'Rate the seller. It’s been delivered.'], [BEN, 'Waiting for Ana’s rating.'])),
  )
})

test('a pickup time, and an order that nobody ended, are news too', async () => {
  const { take, news } = await openSale(true)
  await news()
  await take('prepare')
  expect(await news()).toEqual(heard([ANA, 'Getting it ready. The driver picks it up on ']))
  await backend.control.passTime(8 * DAY)
  expect(await news()).toEqual(
    expect.arrayContaining(heard([ANA, 'Order canceled. It didn’t leave in time.'], [BEN, 'This order was canceled.'])),
  )
})
