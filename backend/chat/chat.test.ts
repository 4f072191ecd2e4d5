import { expect, test } from 'vitest'
import { api, type Fields } from '../../src/schema/api.ts'
import { DAY } from '../frame/time.ts'
import type { OrderStep } from '../orders/orderSteps.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()
const [ANA, BEN, CORA] = ['ana@example.com', 'ben@example.com', 'cora@example.com']
const { STICKER, MEETUP } = api.ChatMessageRequest.MessageType
const { PENDING, ACCEPTED, DECLINED } = api.MeetupChatAttachment.MessageType

const tokenOf = async (email: string) => (await backend.control.signIn(email)).token

async function lampChat() {
  const { id: itemId } = await backend.control.listItem({ seller: BEN, name: 'Brass lamp', price: 4000 })
  const sending = async (email: string, fields: Fields<api.ChatMessageRequest>) => ({
    token: await tokenOf(email),
    body: new api.ChatMessageRequest({ itemId, guestId: '1001', ...fields }),
  })
  return {
    itemId,
    query: `item_id=${itemId}&guest_id=1001`,
    send: async (...args: Parameters<typeof sending>) =>
      backend.call('POST /v1/chat/send', api.ChatMessageResponse, await sending(...args)),
    refusal: async (...args: Parameters<typeof sending>) =>
      (await backend.refusal('POST /v1/chat/send', await sending(...args))).status,
  }
}

const meetup = (type: api.MeetupChatAttachment.MessageType) => ({
  type: MEETUP,
  attributes: new api.ChatMessageAttributes({ meetup: new api.MeetupChatAttachment({ type }) }),
})

test('a third person can neither read, write nor archive a thread', async () => {
  const { itemId, query, refusal } = await lampChat()
  const chat = await backend.control.writeMessages({ from: ANA, to: BEN, itemId, texts: ['Hi'] })
  const conversationId = String((await backend.control.writeMessages({ from: ANA, to: BEN, texts: ['Hi'] })).id)
  const token = await tokenOf(CORA)

  for (const [signature, body, status] of [
    [`GET /v1/chat/open?${query}`, undefined, 403],
    [`GET /v1/chat/messages?${query}`, undefined, 403],
    ['POST /v1/chat/archive', new api.ArchiveChatsRequest({ ids: [chat.id] }), 403],
    [
      'POST /v1/meetup/survey',
      new api.CreateOrUpdateMeetupSurveyRequest({ itemId, buyerId: '1001', userStatus: 1 }),
      403,
    ],
    ['POST /v1/conversations/get_conversation', new api.GetConversationRequest({ conversationId }), 404],
    ['POST /v1/conversations/list_messages', new api.ListMessagesRequest({ conversationId }), 404],
    [
      'POST /v1/conversations/send_message',
      new api.SendMessageRequest({ message: new api.Message({ conversationId, text: 'Hi' }) }),
      404,
    ],
  ] as const) {
    expect([signature, (await backend.refusal(signature, { token, body })).status]).toEqual([signature, status])
  }
  expect(await refusal(CORA, { message: 'Hi' })).toBe(403)
})

test('a message must be a text of fitting length or a known sticker, between people who don’t block each other', async () => {
  const { send, refusal } = await lampChat()
  for (const fields of [{ message: '' }, { message: 'x'.repeat(1001) }, { type: STICKER, message: '../secret' }]) {
    expect(await refusal(ANA, fields)).toBe(400)
  }
  expect((await send(ANA, { message: ' ' })).messages).toMatchObject([{ message: ' ', self: true }])

  await backend.call('POST /v1/users/1001/block', api.BlockResponse, { token: await tokenOf(BEN) })
  expect([await refusal(ANA, { message: 'Hi' }), await refusal(BEN, { message: 'Hi' })]).toEqual([403, 403])
})

test('a block leaves the chat of an order open to both until the order ends', async () => {
  const { itemId, query, send, refusal } = await lampChat()
  const { id } = await backend.control.placeOrder({ buyer: ANA, itemIds: [itemId] })
  const token = await tokenOf(BEN)
  await backend.call('POST /v1/users/1001/block', api.BlockResponse, { token })
  await send(ANA, { message: 'Where is my lamp?' })
  await send(BEN, { message: 'On its way.' })
  const open = () => backend.call(`GET /v1/chat/open?${query}`, api.ChatOpenResponse, { token })
  expect(await open()).toMatchObject({ isBlockedUser: true, statusMessage: '' })

  await backend.control.moveOrder({ id, step: 'cancel' })
  expect([await refusal(ANA, { message: 'Hi' }), await refusal(BEN, { message: 'Hi' })]).toEqual([403, 403])
  expect((await open()).statusMessage).toBe('You’ve blocked Ana Rivera.')
})

test.each<[string, OrderStep[]]>([
  ['got lost', ['ship', 'loseParcel']],
  ['was canceled by its seller', ['cancel']],
])('the buyer of what %s can open its chat without having written before, and nobody else can', async (_, steps) => {
  const { itemId, query } = await lampChat()
  const { id } = await backend.control.placeOrder({ buyer: ANA, itemIds: [itemId] })
  for (const step of steps) await backend.control.moveOrder({ id, step })

  await backend.call(`GET /v1/chat/messages?${query}`, api.ChatMessageResponse, { token: await tokenOf(ANA) })
  const { id: cora } = (await backend.control.signIn(CORA)).user
  const signature = `GET /v1/chat/messages?item_id=${itemId}&guest_id=${cora}`
  expect((await backend.refusal(signature, { token: await tokenOf(CORA) })).status).toBe(404)
})

test('a meetup request is answered once, and only by the other side', async () => {
  const { send, refusal } = await lampChat()
  await send(ANA, meetup(PENDING))
  await send(ANA, meetup(PENDING))
  expect(await refusal(ANA, meetup(ACCEPTED))).toBe(409)
  await send(BEN, meetup(ACCEPTED))
  // An answered request never says later that nobody answered.
  await backend.control.passTime(3 * DAY)
  const { messages } = await send(BEN, meetup(DECLINED))
  expect(messages.map(({ attributes }) => attributes?.meetup)).toMatchObject([
    { type: PENDING, isDisabled: true, description: expect.stringContaining('in person') },
    { type: ACCEPTED },
  ])
})

test('an unanswered meetup request lapses, and either side may ask again', async () => {
  const { send, refusal } = await lampChat()
  await send(ANA, meetup(PENDING))
  await backend.control.passTime(3 * DAY)
  expect(await refusal(BEN, meetup(ACCEPTED))).toBe(409)
  const { messages } = await send(BEN, meetup(PENDING))
  expect(messages.map(({ attributes }) => attributes?.meetup)).toMatchObject([
    { isDisabled: true, description: expect.stringContaining('has ended'), buttons: [] },
    { isDisabled: false },
  ])
})

test('the seller’s word that the item was sold at the meetup takes it off the market, and the buyer’s doesn’t', async () => {
  const { itemId, send } = await lampChat()
  await send(ANA, meetup(PENDING))
  await send(BEN, meetup(ACCEPTED))
  const body = new api.CreateOrUpdateMeetupSurveyRequest({
    ...{ itemId, buyerId: '1001', userStatus: api.MeetupSurveyStatus.SURVEY_STATUS_TRANSACTION_COMPLETE },
  })
  const statusAfter = async (email: string) => {
    await backend.call('POST /v1/meetup/survey', api.Empty, { token: await tokenOf(email), body })
    return (await backend.control.changeItem({ id: itemId })).status
  }
  const { ON_SALE, STOP } = api.Item.Status
  const order = await backend.control.placeOrder({ buyer: CORA, itemIds: [itemId] })
  await expect(statusAfter(BEN)).rejects.toThrow('cancel their order')
  await backend.control.moveOrder({ id: order.id, step: 'cancel' })
  await backend.control.changeItem({ id: itemId, status: 'ON_SALE' })
  expect([await statusAfter(ANA), await statusAfter(BEN)]).toEqual([ON_SALE, STOP])
})

test('an archived chat returns with the next message, and direct threads count only where they are listed', async () => {
  const { control } = backend
  const token = await tokenOf('new@example.com')
  const { itemId } = await lampChat()
  const write = (itemId?: string) =>
    control.writeMessages({ from: BEN, to: 'new@example.com', itemId, texts: ['One', 'Two'] })
  const unread = async () => (await backend.call('GET /v1/chat/unread', api.GetChatUnreadResponse, { token })).numUnread
  const topics = async () => (await backend.call('GET /v1/inbox/topics', api.GetInboxTopicsResponse, { token })).topics

  const { id } = await write(itemId)
  await write()
  await backend.call('POST /v1/chat/archive', api.Empty, { token, body: new api.ArchiveChatsRequest({ ids: [id] }) })
  expect([await topics(), await unread()]).toEqual([[], 0])
  await write(itemId)
  expect([await topics(), await unread()]).toMatchObject([[{ id, numUnread: 2 }], 1])
  await control.setFlags({ set: 'B' })
  expect(await unread()).toBe(2)
})

test('a chat is about a bundle for as long as its offer or its order stands', async () => {
  const { control } = backend
  const listItem = () => control.listItem({ seller: BEN, name: 'Brass lamp', price: 4000 })
  const itemIds = [(await listItem()).id, (await listItem()).id]
  const bundled = async () => {
    const path = `GET /v1/chat/messages?item_id=${itemIds[0]}&guest_id=1001` as const
    return (await backend.call(path, api.ChatMessageResponse, { token: await tokenOf(ANA) })).items.length
  }
  const { id } = await control.makeOffer({ buyer: ANA, itemIds, price: 6000 })
  const offered = await bundled()
  await backend.call(`POST /v1/offer/${id}/accept`, api.Empty, { token: await tokenOf(BEN) })
  const [order] = await control.findOrders({ buyer: ANA, seller: BEN })
  const bought = await bundled()
  await control.moveOrder({ id: order?.id ?? 0, step: 'cancel' })
  expect([offered, bought, await bundled()]).toEqual([2, 2, 0])
})

test('after a sale the chat shows what was paid, like every other place', async () => {
  const item = await backend.control.listItem({ seller: BEN, name: 'Brass lamp', price: 4000 })
  const { id } = await backend.control.makeOffer({ buyer: ANA, itemIds: [item.id], price: 3000 })
  const token = await tokenOf(BEN)
  await backend.call(`POST /v1/offer/${id}/accept`, api.Empty, { token })
  const path = `GET /v1/chat/messages?item_id=${item.id}&guest_id=1001` as const
  const { topics } = await backend.call('GET /v1/inbox/topics', api.GetInboxTopicsResponse, { token })
  const chat = await backend.call(path, api.ChatMessageResponse, { token })
  expect([chat.item?.price, topics[0]?.item?.price]).toEqual([3000, 3000])
})
