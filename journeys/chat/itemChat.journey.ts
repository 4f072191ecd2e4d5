import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import {
  ANA_ID,
  chatPath,
  composer,
  inboxRow,
  messageList,
  messagesTab,
  openMessages,
  readNumberedMessages,
  said,
  write,
} from '../support/chat.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, expectRoute, goBack, openRoute } from '../support/navigation.ts'
import { ANA, BEN, listLamp, namePrice } from '../support/offers.ts'
import { pull } from '../support/refresh.ts'
import { standInsOf } from '../support/standIns.ts'

const inAlert = ({ page }: App, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name, exact: true })
const numbered = (from: number, count: number) => Array.from({ length: count }, (_, index) => `No. ${from + index}`)
const sent = async ({ control }: App) => control.requests({ path: '/v1/chat/send' })

/** A dialog or sheet that is still closing would take the press. */
async function reload(app: App) {
  await messageList(app).hover()
  await pull(app)
}

journey('the buyer writes, the seller reads it, and they bargain to a sale', async (ana) => {
  const { id: itemId } = await listLamp(ana)
  await ana.openAs(ANA, chatPath(itemId))
  await ana.page.getByText('Chat with Ben Okafor').waitFor()
  await button(ana, /^Buyer protection/).waitFor()
  await write(ana, 'Does it come with a bulb?')
  await said(ana, 'Does it come with a bulb?').waitFor()
  await expect.poll(() => composer(ana).inputValue()).toBe('')
  await ana.page.clock.setSystemTime(Date.now() + 2 * 3_600_000)
  await messageList(ana).getByText('2 hours ago').waitFor()
  await ana.page.clock.setSystemTime(Date.now())

  const ben = await ana.secondPhone()
  await ben.openAs(BEN)
  await openMessages(ben)
  const row = inboxRow(ben, 'Does it come with a bulb?')
  const weight = () =>
    row.getByText('Does it come with a bulb?').evaluate((title) => getComputedStyle(title).fontWeight)
  await row.getByLabel('New activity').waitFor()
  expect([await weight(), await messagesTab(ben).getAttribute('aria-label')]).toEqual([
    '600',
    expect.stringMatching(/new/i),
  ])
  await row.dblclick()
  await said(ben, 'Does it come with a bulb?').waitFor()
  await goBack(ben)
  await expect.poll(() => messagesTab(ben).getAttribute('aria-label')).toBe('Messages')
  await expect.poll(weight).toBe('400')
  expect(await row.getByLabel('New activity').count()).toBe(0)

  await ana.control.makeOffer({ buyer: ANA, itemIds: [itemId], price: 3000 })
  await pull(ben)
  await inboxRow(ben, 'Sell for $30.00').click()
  await said(ben, 'You earn $26.50').waitFor()
  await ben.screenshot('chat/offer')
  await button(ben, 'Counter').click()
  await namePrice(ben, '36')
  await said(ben, '$36.00').waitFor()
  expect(await button(ben, 'Accept').count()).toBe(0)

  await reload(ana)
  await button(ana, 'Accept').click()
  await button(ana, 'Place order').waitFor()
  await button(ana, 'Go back').last().click()
  await button(ana, 'Counter').click()
  await namePrice(ana, '33')
  await inAlert(ana, 'OK').click()
  await said(ana, '$33.00').waitFor()

  await reload(ben)
  await ana.control.addFault({ kind: 'lose', path: '/v1/offer/*/accept', times: 1 })
  await button(ben, 'Accept').click()
  await inAlert(ben, 'Accept').click()
  await button(ben, 'OK').click()
  await said(ben, 'You accepted').waitFor()
  await reload(ana)
  await said(ana, 'Ben Okafor accepted your offer').waitFor()
  for (const phone of [ana, ben]) {
    await phone.page.getByText('Sold', { exact: true }).filter({ visible: true }).waitFor()
    await expect.poll(() => button(phone, /^(Accept|Counter|Decline offer|Make offer)$/).count()).toBe(0)
  }
  await ana.screenshot('chat/accepted')
  expect((await ana.control.findOrders()).filter((order) => order.itemId === itemId)).toMatchObject([{ price: 3300 }])
  await button(ana, 'Check order status').click()
  await expectRoute(ana, 'OrderStatus', { itemId })
})

journey('a seller declines an offer, makes one of his own, and it runs out', async (app) => {
  const { id: itemId } = await listLamp(app)
  await app.control.makeOffer({ buyer: ANA, itemIds: [itemId], price: 2500 })
  await app.openAs(BEN, chatPath(itemId))
  await button(app, 'Decline offer').click()
  await inAlert(app, 'Decline').click()
  await said(app, 'You declined').waitFor()

  await button(app, 'Make offer').click()
  await namePrice(app, '35', 'Send offer')
  await said(app, /^Expires in 2[34]h|^Expires in 1d/).waitFor()
  expect(await button(app, 'Make offer').count()).toBe(0)

  await app.control.passTime(25 * 3600)
  await reload(app)
  await said(app, 'Expired').waitFor()
  await button(app, 'Make offer').waitFor()
})

journey('a counter to an offer that has ended meanwhile takes the card’s buttons away', async (app) => {
  const { id } = await listLamp(app)
  await app.control.makeOffer({ buyer: ANA, itemIds: [id], price: 2500 })
  await app.openAs(BEN, chatPath(id))
  await button(app, 'Counter').click()
  await app.control.changeItem({ id, status: 'STOP' })
  await namePrice(app, '35')
  await app.page.getByText('This offer is no longer open.').waitFor()
  await said(app, 'You declined').waitFor()
  expect(await said(app, 'Accept').count()).toBe(0)
})

journey('older messages load upwards, and sixty new ones leave no gap', async (app) => {
  const { control } = app
  const { id: itemId } = await listLamp(app)
  await control.writeMessages({ from: BEN, to: ANA, itemId, texts: numbered(1, 70) })
  await app.openAs(ANA)
  await openMessages(app)
  await inboxRow(app, 'No. 70').click()
  await said(app, 'No. 70').waitFor()

  await control.addFault({ kind: 'crash', path: '/v1/chat/messages', times: 1 })
  await messageList(app).hover()
  await expect
    .poll(async () => {
      await app.page.mouse.wheel(0, -600)
      return button(app, 'Try again').count()
    })
    .toBe(1)
  await button(app, 'Try again').click()
  await messageList(app).evaluate((list) => list.scrollTo(0, 0))
  await said(app, 'No. 70').waitFor()
  expect(await readNumberedMessages(app)).toEqual(numbered(1, 70))

  await goBack(app)
  await control.writeMessages({ from: BEN, to: ANA, itemId, texts: numbered(71, 60) })
  await inboxRow(app, /No\. (70|130)/).click()
  await said(app, 'No. 130').waitFor()
  expect(await readNumberedMessages(app)).toEqual(numbered(1, 130))
})

journey('no failure loses a word: offline, too long, a slow answer, a lost one, a closed chat', async (app) => {
  const { control, page } = app
  const { id: itemId } = await listLamp(app)
  await app.openAs(ANA)
  await bottomTab(app, 'Inbox').waitFor()
  await app.setBackendReachable(false)
  await openRoute(app, 'Chat', { itemId, guestId: ANA_ID, chatSource: 0, prefilledMessage: 'Hello' })
  await button(app, 'Try again').click()
  await page.getByText("We couldn't load this chat").waitFor()
  await app.screenshot('chat/failed')
  await app.setBackendReachable(true)
  await button(app, 'Try again').click()
  await expect.poll(() => composer(app).inputValue()).toBe('Hello')

  await app.setBackendReachable(false)
  await button(app, 'Send').click()
  await button(app, 'OK').click()
  expect(await composer(app).inputValue()).toBe('Hello')
  await app.setBackendReachable(true)

  await control.addFault({ kind: 'hold', path: '/v1/chat/send', times: 1 })
  await button(app, 'Send').dblclick()
  await composer(app).pressSequentially(' and more')
  await expect.poll(async () => (await sent(app)).length).toBe(1)
  await control.releaseAnswers()
  await expect.poll(() => composer(app).inputValue()).toBe(' and more')

  await write(app, 'x'.repeat(1001))
  await page.getByText(/up to 1,?000 characters/).waitFor()
  await inAlert(app, 'OK').click()

  await control.addFault({ kind: 'lose', path: '/v1/chat/send', times: 1 })
  await write(app, 'Did this arrive?')
  await button(app, 'OK').click()
  await said(app, 'Did this arrive?').waitFor()
  await expect.poll(() => composer(app).inputValue()).toBe('')

  await control.changeItem({ id: itemId, status: 'CANCEL' })
  await write(app, 'Still there?')
  await page.getByText('This chat is closed: the listing has ended.').waitFor()
  await button(app, 'OK').click()
  await reload(app)
  await expect.poll(() => composer(app).isEditable()).toBe(false)
  expect(await composer(app).inputValue()).toBe('Still there?')
  await app.screenshot('chat/closed')
})

journey('a sticker hides the draft without losing it, and becomes a recent one', async (app) => {
  const { id: itemId } = await listLamp(app)
  await app.openAs(ANA, chatPath(itemId))
  await composer(app).fill('Half a thought')
  await button(app, 'Show stickers').click()
  expect(await button(app, 'Send').isDisabled()).toBe(true)
  await button(app, 'Deals').click()
  await button(app, 'Gift').click()
  await app.control.addFault({ kind: 'lose', path: '/v1/chat/send', times: 1 })
  await button(app, 'Send').click()
  await button(app, 'OK').click()
  await messageList(app).getByRole('img', { name: 'Gift' }).waitFor()
  // It has arrived, so nobody is invited to send it again.
  await button(app, 'Remove sticker').waitFor({ state: 'hidden' })
  await button(app, 'Recent stickers').waitFor()

  await messageList(app).click({ position: { x: 20, y: 20 } })
  expect(await composer(app).inputValue()).toBe('Half a thought')
  await button(app, 'Is this still available?').click()
  await said(app, 'Is this still available?').waitFor()
  expect(await composer(app).inputValue()).toBe('Half a thought')

  await app.open(chatPath(itemId))
  await button(app, 'Show stickers').click()
  await button(app, 'Gift').waitFor()
  expect(await button(app, 'Grin').count()).toBe(0)
})

journey('a meetup is asked for, a push leads to its answer, and a link to the survey', async (ana) => {
  const { control } = ana
  const { id: itemId } = await listLamp(ana)
  const ben = await ana.secondPhone()
  await ben.openAs(BEN)
  await openMessages(ben)
  await button(ben, 'Turn on').click()
  await expect.poll(async () => (await control.requests({ path: '/v1/push/token' })).length).toBeGreaterThan(0)

  await ana.openAs(ANA, `/item/${itemId}`)
  await button(ana, 'Ask to meet up').click()
  await button(ana, 'Send request').waitFor()
  await ana.screenshot('chat/meetup-request')
  await button(ana, 'Send request').dblclick()
  await said(ana, 'You asked to meet up').waitFor()
  await expectRoute(ana, 'Chat')
  await expect.poll(() => button(ana, 'Ask to meet up').count()).toBe(0)

  const [push] = await control.outbox('1002')
  await standInsOf(ben).emit('messaging.opened', { data: { url: push?.link } })
  await button(ben, 'Accept').click()
  await said(ben, 'You accepted the meetup').waitFor()
  expect(await button(ben, 'Decline').isDisabled()).toBe(true)
  expect(await sent(ana)).toHaveLength(2)

  await button(ben, 'Tell us').click()
  expect(await button(ben, 'Next').isDisabled()).toBe(true)
  await ben.page.getByRole('radio', { name: 'Yes, we met' }).click()
  await button(ben, 'Next').click()
  await ben.page.getByRole('radio', { name: 'Yes, I sold it' }).click()
  await ben.screenshot('chat/meetup-survey')
  await control.addFault({ kind: 'crash', path: '/v1/meetup/survey', times: 1 })
  await button(ben, 'Confirm sale').click()
  await button(ben, 'OK').click()
  await button(ben, 'Confirm sale').click()
  await ben.page.getByText('Congrats on your sale!').waitFor()
  await expectRoute(ben, 'Chat')
  await expect.poll(() => button(ben, 'Tell us').count()).toBe(0)

  await ana.open(`${chatPath(itemId)}&open_chat_prompt=meetup_survey`)
  await ana.page.getByRole('radio', { name: 'Yes, we met' }).click()
  await button(ana, 'Next').click()
  await ana.page.getByRole('radio', { name: 'Yes, I bought it' }).waitFor()
  await ana.page.getByRole('dialog').getByRole('button', { name: /back/i }).click()
  await ana.page.getByRole('radio', { name: "No, we didn't" }).click()
  await button(ana, 'Next').click()
  await ana.page.getByRole('radio', { name: 'Yes, we do' }).click()
  await button(ana, 'Send answer').click()
  await ana.page.getByText("Thanks, we'll check in again later").waitFor()
})
