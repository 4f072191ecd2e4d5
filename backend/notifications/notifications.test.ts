import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { DAY } from '../frame/time.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()
const [ANA, BEN] = ['ana@example.com', 'ben@example.com']
const { Type, Status } = api.NotificationSetting

const listLamp = () => backend.control.listItem({ seller: BEN, name: 'Brass lamp', price: 4000 })

/** Somebody whose phone shows notifications. `news` are those since the last time. */
async function phoneOf(email: string) {
  const { token, user } = await backend.control.signIn(email)
  const body = new api.PushTokenRequest({ pushToken: email })
  await backend.call('POST /v1/push/token', api.PushTokenResponse, { token, body })
  let known = 0
  return {
    token,
    async news() {
      const texts = (await backend.control.outbox(user.id)).map(({ text }) => text)
      const news = texts.slice(known)
      known = texts.length
      return news
    },
    async turn(type: api.NotificationSetting.Type, status: api.NotificationSetting.Status) {
      const body = new api.PutNotificationSettingRequest({ settings: [new api.NotificationSetting({ type, status })] })
      await backend.call('PUT /v1/notification/settings', api.PutNotificationSettingResponse, { token, body })
    },
  }
}

test.each([
  ['seller', BEN, ANA, Type.Type_PUSH_OFFER_FROM_BUYER, Type.Type_PUSH_CHAT_FROM_BUYER],
  ['buyer', ANA, BEN, Type.Type_PUSH_OFFER_FROM_SELLER, Type.Type_PUSH_CHAT_FROM_SELLER],
])('a %s’s switches for offers, item messages and direct ones silence just their own', async (...row) => {
  const [side, reader, writer, offers, messages] = row
  const { control } = backend
  const { news, turn } = await phoneOf(reader)
  const { id: itemId } = await listLamp()
  const { token } = await control.signIn(BEN)
  await control.writeMessages({ from: ANA, to: BEN, itemId, texts: ['Hi!'] })
  await news()

  async function heardWithout(type: api.NotificationSetting.Type, step: number) {
    await turn(type, Status.Status_OFF)
    if (side === 'seller') await control.makeOffer({ buyer: ANA, itemIds: [itemId], price: 3000 + step })
    else {
      const body = new api.CreateSellerOfferRequest({ itemId, buyerId: '1001', offerPrice: 3000 - step })
      await backend.call('POST /v1/offer/seller', api.Empty, { token, body })
    }
    await control.writeMessages({ from: writer, to: reader, itemId, texts: ['About the lamp'] })
    await control.writeMessages({ from: writer, to: reader, texts: ['About the weather'] })
    await turn(type, Status.Status_ON)
    return news()
  }

  const [offer, message, direct] = ['offers', 'About the lamp', 'About the weather'].map((text) =>
    expect.stringContaining(text),
  )
  expect(await heardWithout(offers, 100)).toEqual([message, direct])
  expect(await heardWithout(messages, 200)).toEqual([offer, direct])
  expect(await heardWithout(Type.Type_PUSH_MESSAGE, 300)).toEqual([offer, message])
})

test('a saved search tells of a new item each day, also while nobody looks at it', async () => {
  const ana = await phoneOf(ANA)
  const criteria = new api.SearchCriteria({ keyword: 'lamp' })
  const condition = new api.SearchCondition({ criteria })
  const body = new api.SaveSearchConditionRequest({ condition })
  await backend.call('POST /v1/search/conditions', api.SaveSearchConditionResponse, { token: ana.token, body })
  async function newsOfLamp() {
    await listLamp()
    return ana.news()
  }

  await ana.turn(Type.Type_PUSH_SEARCH_NEW_ITEMS, Status.Status_OFF)
  expect(await newsOfLamp()).toEqual([])
  await ana.turn(Type.Type_PUSH_SEARCH_NEW_ITEMS, Status.Status_ON)
  const news = ['New in your saved searches: Brass lamp']
  expect([await newsOfLamp(), await newsOfLamp()]).toEqual([news, []])
  await backend.control.passTime(DAY)
  expect(await newsOfLamp()).toEqual(news)
  const { conditions } = await backend.call('GET /v1/search/conditions', api.GetSearchConditionsResponse, ana)
  expect(conditions[0]?.newItemCount).toBe(4)
})

test('a seller’s bell counts only while its user follows them', async () => {
  const { token, news } = await phoneOf(ANA)
  const turnOn = {
    token,
    body: new api.PutNotificationSettingsSellerUpdatesRequest({ isEnabled: true }),
  }
  const path = 'POST /v1/notification/settings/seller_updates/1002'
  await backend.call(path, api.Empty, turnOn)
  await backend.call('DELETE /v1/users/1002/follow', api.Empty, { token })
  await listLamp()
  expect(await news()).toEqual([])
  expect(await backend.refusal(path, turnOn)).toMatchObject({ message: expect.stringContaining('Follow Ben') })
  await backend.call('POST /v1/users/1002/follow', api.PostUserFollowResponse, { token })
  await listLamp()
  expect(await news()).toEqual(['Ben Okafor has listed Brass lamp for $40.00'])
})

test('an offer’s every step says who does what for how much, and one that runs out is no news', async () => {
  const { control } = backend
  const [ana, ben] = [await phoneOf(ANA), await phoneOf(BEN)]
  const lampIds = [(await listLamp()).id, (await listLamp()).id, (await listLamp()).id]
  const answer = (id: string, step: string) =>
    backend.call(`POST /v1/offer/${id}/${step}`, api.Empty, { token: ben.token })

  const first = await control.makeOffer({ buyer: ANA, itemIds: lampIds.slice(0, 1), price: 3000 })
  await answer(first.id, 'decline')
  await control.makeOffer({ buyer: ANA, itemIds: lampIds, price: 9000 })
  await control.passTime(DAY)
  expect(await ben.news()).toEqual(['Ana offers $30.00 for Brass lamp', 'Ana offers $90.00 for 3 items'])
  expect(await ana.news()).toEqual(['Ben declined $30.00 for Brass lamp'])

  await control.makeOffer({ buyer: ANA, itemIds: lampIds.slice(1), price: 6000 })
  await control.placeOrder({ buyer: 'cora@example.com', itemIds: lampIds.slice(2) })
  expect(await ana.news()).toEqual(['Your offer has ended: Brass lamp is no longer for sale'])

  // Either of the two switches lets her hear of a payment.
  for (const type of [Type.Type_PUSH_OFFER_FROM_SELLER, Type.Type_PUSH_TRANSACTION]) {
    await ana.turn(type, Status.Status_OFF)
    const { id: itemId } = await listLamp()
    const last = await control.makeOffer({ buyer: ANA, itemIds: [itemId], price: 3600 })
    await answer(last.id, 'accept')
    expect(await ana.news()).toEqual(['Ben accepted $36.00 for Brass lamp'])
    await ana.turn(type, Status.Status_ON)
  }
})
