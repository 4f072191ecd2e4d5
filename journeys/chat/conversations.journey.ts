import { expect } from 'vitest'
import { api } from '../../src/schema/api.ts'
import type { App } from '../support/app.ts'
import { composer, inboxRow, openMessages, said, write } from '../support/chat.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, goBack, openRoute } from '../support/navigation.ts'
import { ANA, BEN, CORA } from '../support/offers.ts'
import { changeAnswers } from '../support/otherAnswers.ts'
import { pull } from '../support/refresh.ts'
import { standInsOf } from '../support/standIns.ts'

const NOOR = 'new@example.com'

async function choose(app: App, option: string) {
  await button(app, 'More options').click()
  await app.page.getByRole('menuitem', { name: option }).click()
  await button(app, 'Confirm').click()
}

journey('a new conversation becomes the existing one, and can be reported, blocked and archived', async (ana) => {
  const { control } = ana
  await control.setFlags({ set: 'B' })
  await ana.openAs(ANA)
  await openMessages(ana)
  await inboxRow(ana, 'This one made me think of you.').waitFor()
  await ana.screenshot('chat/conversations')
  await openRoute(ana, 'PublicProfile', { userId: '1004' })
  await button(ana, 'Message').click()
  await ana.page.getByText('Write your first message to Noor Haddad.').waitFor()

  await control.addFault({ kind: 'hold', path: '/v1/conversations/start', times: 1 })
  await write(ana, 'Welcome!')
  await composer(ana).pressSequentially('Need help?')
  await expect.poll(async () => (await control.requests({ path: '/v1/conversations/start' })).length).toBe(1)
  await control.releaseAnswers()
  await said(ana, 'Welcome!').waitFor()
  expect(await composer(ana).inputValue()).toBe('Need help?')
  await changeAnswers(ana, '**/v1/conversations/list_messages', api.ListMessagesResponse, ({ messages }) => {
    for (const message of messages) message.id = `d${message.id}`
  })
  await control.addFault({ kind: 'lose', path: '/v1/conversations/send_message', times: 1 })
  await button(ana, 'Send').click()
  await button(ana, 'OK').click()
  await said(ana, 'Need help?').waitFor()
  await expect.poll(() => composer(ana).inputValue()).toBe('')
  expect(await control.requests({ path: '/v1/conversations/start' })).toHaveLength(1)
  await button(ana, 'Close').first().click()

  const noor = await ana.secondPhone()
  await noor.openAs(NOOR)
  await openMessages(noor)
  await inboxRow(noor, 'Need help?').getByLabel('New activity').click()
  await button(noor, 'Report message').first().click()
  await button(noor, 'Yes').click()
  await button(noor, 'OK').click()
  expect(await control.post('reports')).toMatchObject([{ text: 'Need help?' }])
  await choose(noor, 'Block user')
  await noor.page.getByText('You blocked Ana Rivera').waitFor()

  await write(ana, 'Hello?')
  await ana.page.getByText('You can’t buy from, sell to, or message this person.').waitFor()
  await button(ana, 'OK').click()
  expect(await composer(ana).inputValue()).toBe('Hello?')

  await choose(noor, 'Unblock user')
  await noor.page.getByText('You unblocked Ana Rivera').waitFor()
  await button(noor, 'Show stickers').click()
  await button(noor, 'Hello').click()
  await control.addFault({ kind: 'lose', path: '/v1/conversations/send_message', times: 1 })
  await button(noor, 'Send').click()
  await button(noor, 'OK').click()
  await button(noor, 'Remove sticker').waitFor({ state: 'hidden' })
  await pull(ana)
  await ana.page.getByRole('img', { name: 'Hello', exact: true }).waitFor()
  await choose(noor, 'Archive conversation')
  await noor.page.getByText('No messages yet').waitFor()

  await goBack(ana)
  await expectRoute(ana, 'PublicProfile')
  await goBack(ana)
  await inboxRow(ana, 'Noor Haddad').click()
  await said(ana, 'Welcome!').waitFor()
  expect(await ana.page.getByText('Keep your account safe').count()).toBe(0)
})

journey('a push for another conversation opens its own screen, and what is written goes there', async (app) => {
  const { control } = app
  await control.setFlags({ set: 'B' })
  const withCora = await control.writeMessages({ from: CORA, to: ANA, texts: [] })
  const withBen = await control.writeMessages({ from: BEN, to: ANA, texts: ['The crate is here.'] })
  await app.openAs(ANA, `/chat?conversation_id=${withCora.id}`)
  await composer(app).fill('For Cora')
  await app.screenshot('chat/conversation')

  await standInsOf(app).emit('messaging.opened', { data: { url: `vendaro://app/chat?conversation_id=${withBen.id}` } })
  await expectRoute(app, 'Conversation', { conversation: { id: String(withBen.id) } })
  await expect.poll(() => composer(app).count()).toBe(1)
  await write(app, 'For Ben')
  await said(app, 'For Ben').waitFor()
  await said(app, 'The crate is here.').waitFor()

  await goBack(app)
  await expect.poll(() => composer(app).inputValue().catch(String)).toBe('For Cora')
  await button(app, /This one made me think of you/).click()
  await expectRoute(app, 'Chat', { guestId: '1001' })
})
