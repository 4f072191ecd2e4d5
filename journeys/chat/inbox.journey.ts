import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { inboxRow, openMessages } from '../support/chat.ts'
import { callAs } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, expectRoute, openRoute } from '../support/navigation.ts'
import { ANA, BEN, likeAs, listLamp } from '../support/offers.ts'
import { pull } from '../support/refresh.ts'
import { standInsOf } from '../support/standIns.ts'

const BUYING = 'It is, and I can ship it tomorrow.'
const SELLING = 'Could you add a photo of the back?'

const chip = ({ page }: App, name: string) => page.getByRole('tab', { name, exact: true })

async function swipeAway(app: App, text: string) {
  const { y = 0 } = (await inboxRow(app, text).boundingBox()) ?? {}
  await app.page.mouse.move(300, y + 40)
  await app.page.mouse.down()
  await app.page.mouse.move(120, y + 40, { steps: 10 })
  await app.page.mouse.up()
  await expect.poll(async () => (await inboxRow(app, text).boundingBox())?.x).toBeLessThan(-80)
  await app.screenshot('chat/swiped')
  await app.page.mouse.click(360, y + 40)
}

journey('the list follows its chip, also when answers cross, and a swipe archives a chat', async (app) => {
  const { control, page } = app
  await app.openAs(ANA)
  await control.addFault({ kind: 'crash', path: '/v1/inbox/topics', times: 1 })
  await openMessages(app)
  await page.getByText("We couldn't load your messages").waitFor()
  await button(app, 'Try again').click()
  await inboxRow(app, BUYING).waitFor()

  await control.addFault({ kind: 'hold', path: '/v1/inbox/topics', times: 1 })
  await pull(app)
  await expect.poll(async () => (await control.requests({ path: '/v1/inbox/topics' })).length).toBe(3)
  await chip(app, 'Selling').click()
  await inboxRow(app, BUYING).waitFor({ state: 'hidden' })
  await inboxRow(app, SELLING).waitFor()
  await control.releaseAnswers()

  await control.addFault({ kind: 'crash', path: '/v1/chat/archive', times: 1 })
  await swipeAway(app, SELLING)
  await page.getByText("We couldn't remove this chat").waitFor()
  expect(await inboxRow(app, BUYING).count()).toBe(0)
  await page.getByText('Delete', { exact: true }).first().click()
  await inboxRow(app, SELLING).waitFor({ state: 'hidden' })

  await openRoute(app, 'Inbox', { screen: 'Messages', params: { filter: 'unread' } })
  await inboxRow(app, BUYING).click()
  await page.getByRole('textbox').waitFor()
  await button(app, 'Go back').click()
  await button(app, 'Show all').click()
  await inboxRow(app, BUYING).waitFor()
  expect(await inboxRow(app, SELLING).count()).toBe(0)
})

journey(
  'an offer that arrives while the app is open shows at the next tab, and a newer message keeps its chat',
  async (app) => {
    const { control, page } = app
    const { id: itemId } = await listLamp(app)
    await app.openAs(BEN)
    const inbox = bottomTab(app, 'Inbox')
    await expect.poll(() => inbox.getAttribute('aria-label')).toMatch(/2 new/)
    await control.makeOffer({ buyer: ANA, itemIds: [itemId], price: 3000 })
    await bottomTab(app, 'Likes').click()
    await expect.poll(() => inbox.getAttribute('aria-label')).toMatch(/3 new/)

    await openMessages(app)
    await inboxRow(app, 'Sell for $30.00').waitFor()
    await control.writeMessages({ from: ANA, to: BEN, itemId, texts: ['Is it still there?'] })
    await swipeAway(app, 'Sell for $30.00')
    await page.getByText('There’s a new message in this chat.').waitFor()
    await inboxRow(app, 'Is it still there?').waitFor()

    await control.makeOffer({ buyer: ANA, itemIds: [itemId], price: 3100 })
    const liked = await control.listItem({ seller: ANA, name: 'Oak clock', price: 4000 })
    await likeAs(app, BEN, liked.id)
    await callAs(app, ANA, 'POST /v1/offer/likers', { itemId: liked.id, offerPrice: 3200 })
    await control.passTime(24 * 3600)
    await pull(app)
    for (const price of ['$31.00', '$32.00']) await inboxRow(app, `Ana offered ${price}`).getByText('Expired').waitFor()
    await app.screenshot('chat/expired-offer')
  },
)

journey('notifications are new until the user has seen them and left, and open their link', async (app) => {
  const tab = app.page.getByRole('tab', { name: /^Notifications/ })
  await app.openAs('new@example.com')
  await bottomTab(app, 'Inbox').click()
  await inboxRow(app, 'Stay safe on Vendaro').waitFor()
  expect(await tab.getAttribute('aria-label')).toMatch(/new/i)
  await app.screenshot('chat/notifications')

  await openMessages(app)
  await app.page.getByText('No messages yet').waitFor()
  await expect.poll(() => tab.getAttribute('aria-label')).toBe('Notifications')
  await app.screenshot('chat/empty-inbox')

  await tab.click()
  await inboxRow(app, 'Boots are back').click()
  await expectRoute(app, 'SearchResult', { criteria: { keyword: 'boots' } })
  expect(await standInsOf(app).given('braze.logContentCardClicked')).toHaveLength(1)
})
