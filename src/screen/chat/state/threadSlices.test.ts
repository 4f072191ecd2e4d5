/*
 * Runs the chat, conversation and block state of a test app through races, lost answers and
 * refusals. Most tests dispatch real requests and steer the server through `control`, which writes
 * messages, changes items and holds or loses answers; two feed fulfilled actions straight to the
 * store. What counts at the end is the state in the store, not what a screen shows.
 */
import { expect, test } from 'vitest'
import { startTestApp, type TestApp } from '@/app/testApp'
import { getChatMessages, openChat, postChatMessage } from '@/core/api/endpoints/chat'
import {
  getConversation,
  getDirectMessageConversation,
  listMessages,
  sendMessage,
  startConversation,
} from '@/core/api/endpoints/conversation'
import { validateOfferPrice } from '@/core/api/endpoints/offer'
import { blockUser, getIsUserBlocked } from '@/core/api/endpoints/user'
import { getChatId } from '@/core/item/ChatContext'
import { api } from '@/schema/api'
import { chatGetChatMessages } from '../chatOperations'
import { conversationSlice } from './conversationSlice'

const [ANA, BEN] = ['ana@example.com', 'ben@example.com']
const chatSource = api.TrackRequest.ChatSource.CHAT_SOURCE_INBOX
/**
 * Texts count upwards, so numbered(61, 20) runs from '61' to '80'. Lists in the store are newest
 * first, hence the `reverse()` in the expectations.
 */
const numbered = (from: number, count: number) => Array.from({ length: count }, (_, index) => String(from + index))

/**
 * Sends a request and returns while its answer is still held back, so that a test can let other
 * things happen first. The function it hands back releases the answer and waits until the dispatch
 * has dealt with it.
 */
async function holdNext({ control }: TestApp, path: string, send: () => Promise<unknown>) {
  // The poll below counts logged requests, so earlier ones to the same path must be gone.
  await control.clearLogs()
  // Only one answer is held. A later request to the same path, such as the newest load in the
  // first test, goes through.
  await control.addFault({ kind: 'hold', path, times: 1 })
  const answered = send()
  // Without this wait the test could go on before the request has reached the server, and the
  // order it wants to check would be left to chance.
  await expect.poll(() => control.requests({ path })).toHaveLength(1)
  return async () => {
    await control.releaseAnswers()
    await answered
  }
}

test('an older page that arrives after the chat has moved on is not glued to it', async () => {
  const app = await startTestApp({ signedInAs: ANA })
  const { id: itemId } = await app.control.listItem({ seller: BEN, name: 'Brass lamp' })
  const key = { itemId, guestId: '1001' }
  const chat = () => app.getState().chat.chats[getChatId(key)]
  await app.control.writeMessages({ from: BEN, to: ANA, itemId, texts: numbered(1, 50) })
  await app.dispatch(chatGetChatMessages(key))
  // The first load alone leaves the chat INITIALIZING; openChat comes before any page is asked
  // for.
  expect(chat()?.screenState).toBe('INITIALIZING')
  await app.dispatch(openChat({ ...key, recipientId: '1002' }))

  // Taken before the new messages arrive, so the held request asks for what lies behind the old
  // list.
  const oldestMessageId = chat()?.messages?.at(-1)?.id
  const release = await holdNext(app, '/v1/chat/messages', () =>
    app.dispatch(chatGetChatMessages({ ...key, oldestMessageId })),
  )
  // Thirty new messages are more than the 20 that a load brings. The answer holds 61 to 80 and
  // doesn't touch the old list, which ended at 50, so it replaces that list.
  await app.control.writeMessages({ from: BEN, to: ANA, itemId, texts: numbered(51, 30) })
  await app.dispatch(chatGetChatMessages(key))
  await release()

  // Had the late page been joined, messages from before 50 would follow directly on 61 and hide
  // the gap from 51 to 60.
  expect(chat()?.messages?.map(({ message }) => message)).toEqual(numbered(61, 20).reverse())
  expect(chat()).toMatchObject({ screenState: 'IDLE', hasNext: true })
})

test('an answer without a seller fails the chat instead of leaving it loading', async () => {
  const app = await startTestApp({ signedInAs: ANA })
  const key = { itemId: 'm1', guestId: '1001' }
  // Dispatched by hand, without a request: the item in this answer has no seller.
  app.dispatch(
    getChatMessages.fulfilled(new api.ChatMessageResponse({ item: new api.ChatMessageItem() }), 'request', key),
  )
  expect(app.getState().chat.chats[getChatId(key)]?.screenState).toBe('ERRORED')
})

test('a refusal because something has changed loads the chat again', async () => {
  const app = await startTestApp({ signedInAs: ANA })
  const { id: itemId } = await app.control.listItem({ seller: BEN, name: 'Brass lamp', price: 4000 })
  const key = { itemId, guestId: '1001' }
  const offer = new api.ValidateOfferPriceRequest({ itemIds: [itemId], price: 3000 })
  const meetup = new api.MeetupChatAttachment({ type: api.MeetupChatAttachment.MessageType.ACCEPTED })
  const attributes = new api.ChatMessageAttributes({ meetup })
  const answer = new api.ChatMessageRequest({ ...key, type: api.ChatMessageRequest.MessageType.MEETUP, attributes })
  await app.dispatch(chatGetChatMessages(key))
  // The chat was loaded while the item was still on sale, so both actions below rest on something
  // that no longer holds.
  await app.control.changeItem({ id: itemId, status: 'STOP' })

  for (const act of [() => validateOfferPrice({ request: offer }), () => postChatMessage({ data: answer })]) {
    // Each action starts from a chat that has just been loaded.
    await app.dispatch(chatGetChatMessages(key))
    await app.dispatch<Promise<unknown>>(act())
    expect(app.getState().chat.chats[getChatId(key)]?.messagesAreStale).toBe(true)
  }
})

test('what the other side wrote before a sent message is not skipped', async () => {
  const app = await startTestApp({ signedInAs: ANA })
  const write = (texts: string[]) => app.control.writeMessages({ from: BEN, to: ANA, texts })
  // Writing no texts still returns the conversation's id.
  const conversationId = String((await write([])).id)
  const { conversation } = await app.dispatch(getConversation({ conversationId })).unwrap()
  const args = { type: 'existing', conversation: conversation ?? new api.Conversation(), chatSource } as const
  const entry = () => app.getState().conversation.conversations[conversationId]
  app.dispatch(conversationSlice.actions.open({ id: conversationId, args }))
  await app.dispatch(listMessages({ conversationId }))

  await write(numbered(1, 30))
  // The sent message goes on top of a list that knows nothing of 1 to 30, and the list is marked
  // stale.
  await app.dispatch(sendMessage({ message: new api.Message({ conversationId, text: '31' }) }))
  await write(['32'])
  // This answer contains '31', which is also held, so without the mark the two lists would be
  // joined there. Whatever lies between the end of the answer and the old messages would then be
  // missing for good. Replacing the list lets the next page fill it in.
  await app.dispatch(listMessages({ conversationId }))
  await app.dispatch(listMessages({ conversationId, pageToken: entry()?.nextPageToken }))

  // The 33 are the 32 numbered texts and the newest message from before them.
  expect(
    entry()
      ?.messages?.slice(0, 33)
      .map(({ text }) => text),
  ).toEqual([...numbered(1, 32).reverse(), 'Can’t wait!'])
})

test('a conversation reads from the newest message on, in whichever order its pages come', async () => {
  const { dispatch, getState } = await startTestApp({ signedInAs: ANA })
  const conversation = new api.Conversation({ id: 'c' })
  dispatch(conversationSlice.actions.open({ id: 'c', args: { type: 'existing', conversation, chatSource } }))
  // Both pages come oldest first. The second is accepted because its token, 'more', is the one
  // that the first answer left in the entry.
  for (const [pageToken, ...times] of [
    [undefined, 3, 4],
    ['more', 1, 2],
  ] as const) {
    const messages = times.map((createTime) => new api.Message({ id: `d${createTime}`, createTime }))
    const page = new api.ListMessagesResponse({ messages, nextPageToken: 'more' })
    dispatch(listMessages.fulfilled(page, '', { conversationId: 'c', pageToken }))
  }
  expect(getState().conversation.conversations.c?.messages?.map(({ id }) => id)).toEqual(['d4', 'd3', 'd2', 'd1'])
})

test('a new conversation whose first answer was lost is found, and keeps its draft', async () => {
  const app = await startTestApp({ signedInAs: ANA })
  const id = 'route-key'
  app.dispatch(
    conversationSlice.actions.open({ id, args: { type: 'new', otherParticipantUserId: '1004', chatSource } }),
  )
  app.dispatch(conversationSlice.actions.setMessage({ id, message: 'Hello' }))
  // The server creates the conversation, but its answer never arrives. The entry therefore still
  // has no conversation when the lookup below finds it.
  await app.control.addFault({ kind: 'lose', path: '/v1/conversations/start' })
  await app.dispatch(startConversation({ id, participants: [1001, 1004], message: new api.Message({ text: 'Hello' }) }))
  await app.dispatch(getDirectMessageConversation({ id, otherParticipantUserId: '1004' }))

  const { conversations } = app.getState().conversation
  // The draft is still there because only clearSentMessage removes it, and the message comes from
  // the conversation's `lastMessage`.
  expect(conversations[conversations[id]?.conversation?.id ?? '']).toMatchObject({
    message: 'Hello',
    messages: [{ text: 'Hello' }],
  })
})

test('a slow check of the block state does not undo a block', async () => {
  const app = await startTestApp({ signedInAs: ANA })
  // The check is asked before the block and answered after it, so its answer is out of date when
  // it arrives.
  const release = await holdNext(app, '/v1/users/1002/block', () => app.dispatch(getIsUserBlocked({ userId: '1002' })))
  await app.dispatch(blockUser({ userId: '1002' }))
  await release()
  expect(app.getState().block.blockedUsers).toEqual({ 1002: true })
})
