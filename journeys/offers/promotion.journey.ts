/*
 * Covers the two ways a seller can promote a listing: dropping its price for everybody, or
 * offering a lower one to those who liked it. Both start from Promote on the item page, and both
 * are pressed twice to show that one request goes out. The second journey carries on to the
 * buyers' phones, where a liker pays the offered price.
 */
import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { chatPath, said } from '../support/chat.ts'
import { orderPlaced, ordersOfItem, placeOrder } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute } from '../support/navigation.ts'
import { ANA, BEN, CORA, likeAs, listLamp, namePrice, priceField } from '../support/offers.ts'

/**
 * Matched by the start of the label only, so whatever text follows may differ.
 */
const dropOption = (app: App) => button(app, /^Drop the price/)
const likersOption = (app: App) => button(app, /^Send an offer/)

journey('a price drop that fails says why, and two presses drop the price once', async (app) => {
  const { page, control } = app
  const { id } = await listLamp(app)
  const path = `/v1/item/${id}/price_drop`
  await app.openAs(BEN, `/item/${id}`)
  await button(app, 'Promote').first().click()
  await page.getByText('Nobody has liked this item yet.').waitFor()
  // With no likers there is nobody to send an offer to, so this way stays shut.
  expect(await likersOption(app).isDisabled()).toBe(true)
  await dropOption(app).click()

  // Refuses the first attempt alone. The sheet must show the reason and stay usable for the next
  // press.
  await control.addFault({ kind: 'refuse', method: 'POST', path, message: 'Not right now.', times: 1 })
  await button(app, 'Confirm').click()
  await page.getByText('Not right now.').waitFor()
  await app.screenshot('offers/price-drop')
  await button(app, 'Confirm').dblclick()
  await page.getByText('Price dropped to $36.00').waitFor()
  await expectRoute(app, 'ItemDetail', { itemId: id })
  await page.getByText('$36.00', { exact: true }).first().waitFor()
  // Two in all: the refused attempt and one for the double press. Three would mean that the price
  // could be dropped twice.
  expect(await control.requests({ method: 'POST', path })).toHaveLength(2)

  await button(app, 'Promote').first().click()
  await dropOption(app).click()
  await page.getByText('You’ve dropped this price today.').waitFor()
  expect(await button(app, 'Confirm').isDisabled()).toBe(true)
})

journey('a seller offers to all likers with one request, and one of them buys at that price', async (app) => {
  const { page, control } = app
  const { id } = await listLamp(app)
  for (const liker of [ANA, CORA]) await likeAs(app, liker, id)
  await app.openAs(BEN, `/item/${id}`)

  // The limits are needed before the sheet can offer anything. Closing it after the refusal has to
  // lead back to the item, from where Promote works again.
  await control.addFault({ kind: 'refuse', path: '/v1/offer/likers/limits', message: 'Not right now.', times: 1 })
  await button(app, 'Promote').first().click()
  await page.getByText('Not right now.').waitFor()
  await button(app, 'Close').click()
  await expectRoute(app, 'ItemDetail')
  await button(app, 'Promote').first().click()
  await likersOption(app).hover()
  await app.screenshot('offers/promote')
  await likersOption(app).click()
  await page.getByText('You earn $31.90').waitFor()
  await app.screenshot('offers/likers')
  // $39.00 is above the $38.00 limit, so Next is blocked before anything is sent.
  await priceField(app).fill('39')
  await page.getByText('Choose a price from $20.00 to $38.00.').waitFor()
  expect(await button(app, 'Next').isDisabled()).toBe(true)

  await namePrice(app, '30')
  await button(app, 'Send offer').waitFor()
  await page.keyboard.press('Escape')
  // Escape closes the confirmation alone. The sheet beneath it stays, and Next leads on again.
  await expectRoute(app, 'OfferToLikersSheet')
  await button(app, 'Next').click()
  await button(app, 'Send offer').hover()
  await app.screenshot('offers/likers-confirmation')
  await control.addFault({ kind: 'hold', path: '/v1/offer/likers', times: 1 })
  await button(app, 'Send offer').dblclick()
  // Polled before Escape, so the request is known to be under way when the seller leaves. The
  // result must still be announced once the held answer is released.
  await expect.poll(() => control.requests({ path: '/v1/offer/likers' })).toHaveLength(1)
  await page.keyboard.press('Escape')
  await control.releaseAnswers()
  await page.getByText('Offer sent to 2 people').waitFor()
  await expectRoute(app, 'ItemDetail', { itemId: id })
  // One request with one price serves both likers. The requests for the limits have a longer path
  // and aren't counted.
  expect(await control.requests({ path: '/v1/offer/likers' })).toMatchObject([{ body: { offerPrice: 3000 } }])

  const [ana, cora] = [await app.secondPhone(), await app.secondPhone()]
  const { id: coraId } = await cora.openAs(CORA)
  await cora.open(chatPath(id, coraId))
  await said(cora, '$30.00').waitFor()
  await ana.openAs(ANA, chatPath(id))
  await said(ana, 'Exclusive offer from Ben Okafor').waitFor()
  await button(ana, 'Accept').click()
  await placeOrder(ana)
  await orderPlaced(ana)
  expect(await ordersOfItem(app, id)).toMatchObject([{ price: 3000 }])
  await control.checkBooks()
})
