/*
 * Plays cancellations and returns of a bought lamp on the app's screens, as the seller and the
 * buyer see them. In each journey the page drives the screens, while control prepares orders,
 * moves time, injects faults and reads back wallets and requests. Where both parties matter,
 * secondPhone supplies the other one and both handles look at the same order. The money checks
 * compare a wallet read before the purchase with one read after the refund, so that first read has
 * to come before buyLamp.
 */
import { expect } from 'vitest'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, isRouteOpen, openRoute, pressBackKey } from '../support/navigation.ts'
import { ANA, answer, BEN, buyLamp, dollars, findStep, openOrder, orderPage, step } from '../support/orders.ts'

const FIVE_OFF = 315

journey('the seller cancels for a reason; the buyer gets everything back and gives feedback', async (ben) => {
  const { page, control } = ben
  // Taken before the purchase, so the comparison after the cancellation covers all that the
  // purchase took: coupon, balance and card charge.
  const wallet = await control.wallet(ANA)
  const order = await buyLamp(ben, { couponId: FIVE_OFF, balance: 2000 })
  await openOrder(ben, BEN, order)
  await button(ben, 'Cancel order').click()
  await page.getByRole('radio', { name: 'I no longer want to sell it' }).click()
  await ben.screenshot('orders/reasons')
  await button(ben, 'Submit').click()
  // The double press stands for an impatient seller. It may lead to one cancel request only, which
  // is counted further down.
  await answer(ben, 'Cancel order').dblclick()
  await page.getByText('Learn more about cancellations').waitFor()
  // Until the dialog has gone, the back key belongs to it.
  await answer(ben, 'Cancel order').waitFor({ state: 'detached' })
  await pressBackKey(ben)
  // Leaving the page takes a moment, hence the poll. A single press of the back key has to be
  // enough, with no leftover dialog or form in between.
  await expect.poll(() => isRouteOpen(ben, 'OrderStatus')).toBe(false)
  expect(await control.requests({ path: '/v1/transaction/cancel' })).toHaveLength(1)
  const refunded = await control.wallet(ANA)
  // A coupon that was spent and given back may come back at another place in the list. Sorting
  // both sides leaves only the ids to matter.
  expect({ ...refunded, couponIds: refunded.couponIds.sort() }).toEqual({
    ...wallet,
    couponIds: wallet.couponIds.sort(),
  })

  const ana = await ben.secondPhone()
  await openOrder(ana, ANA, order)
  // Neighboring elements run together in the text, so there are no spaces between label and
  // amount. The coupon shows as $5.00, the 2000 cents of balance as $20.00, and the card line
  // carries what was left to charge.
  await orderPage(ana)
    .getByText(`Credits$5.00Balance$20.00Card ****1111${dollars(order.charged)}`)
    .waitFor()
  await ana.page.getByText('Tell us what happened').click()
  await ana.page.getByRole('textbox', { name: 'Comments' }).fill('No reason was given.')
  await ana.page.getByRole('checkbox', { name: 'The seller didn’t have the item' }).click()
  await ana.screenshot('orders/feedback')
  await button(ana, 'Submit').dblclick()
  await ana.page.getByText('Thanks for your feedback.').waitFor()
  // Matching against an array also checks its length, so the double press on Submit must have sent
  // one feedback.
  expect(await control.requests({ path: '/v1/canceled_feedback/feedback' })).toMatchObject([
    { body: { reasonIds: [1, 5] } },
  ])
  await control.checkBooks()
})

journey('only a seller who has canceled often is warned of it first', async (dev) => {
  const [seller, { page, control }] = ['dev@example.com', dev]
  const { id } = await control.listItem({ seller, name: 'Brass lamp' })
  await openOrder(dev, seller, await control.placeOrder({ buyer: ANA, itemIds: [id] }))
  await button(dev, 'Cancel order').click()
  await page.getByRole('radio', { name: 'I no longer want to sell it' }).click()
  await button(dev, 'Submit').click()
  // Submit opens a screen of its own here, where the other sellers get a dialog. The order is
  // canceled only by the button on that screen.
  await expectRoute(dev, 'OrderCancellationWarning')
  await dev.screenshot('orders/warning')
  await button(dev, 'Cancel order').dblclick()
  await button(dev, 'List another item').waitFor()
  expect(await control.requests({ path: '/v1/transaction/cancel' })).toHaveLength(1)
})

journey(
  'a cancellation whose answer was lost ends on the order’s page, which says that it went through',
  async (ben) => {
    await openOrder(ben, BEN, await buyLamp(ben))
    await button(ben, 'Cancel order').click()
    await ben.page.getByRole('radio', { name: 'The item is damaged or lost' }).click()
    await button(ben, 'Submit').click()
    // Set only now, so that it hits the confirmation that follows. The server carries out the
    // cancellation and just its answer goes missing, which is why the order's page can report the
    // refund afterwards.
    await ben.control.addFault({ kind: 'lose', path: '/v1/transaction/cancel', times: 1 })
    await answer(ben, 'Cancel order').click()
    await expectRoute(ben, 'OrderStatus')
    await ben.page.getByText('This order was canceled. Ana has been refunded.').first().waitFor()
  },
)

journey('after the first hour a buyer asks to cancel, withdraws, asks again, and the seller agrees', async (ana) => {
  const { page, control } = ana
  const order = await buyLamp(ana)
  await openOrder(ana, ANA, order)
  await button(ana, 'Cancel order').click()
  // Two hours pass while the dialog is open. The buyer still confirms an outright cancellation,
  // but it comes too late: a notice has to be dismissed, and the page then offers to ask the
  // seller instead.
  await control.passTime(2 * 3600)
  await answer(ana, 'Cancel order').click()
  await answer(ana, 'OK').click()

  // Expects the order's page with no request pending and leaves it with one. It runs twice, so the
  // second run also proves that a withdrawn request brings the button back.
  async function ask() {
    await button(ana, 'Ask to cancel').click()
    await page.getByRole('radio', { name: 'I ordered it by mistake' }).click()
    await button(ana, 'Submit').click()
    await answer(ana, 'Send request').click()
    await step(ana, 'You asked to cancel').waitFor()
    // The new step is at the top of the page, and the scrolling there may still be under way when
    // the step appears.
    await expect.poll(() => orderPage(ana).evaluate(({ scrollTop }) => scrollTop)).toBe(0)
  }
  await ask()
  await button(ana, 'Withdraw request').click()
  await answer(ana, 'Keep order').click()
  await ask()

  const ben = await ana.secondPhone()
  await openOrder(ben, BEN, order)
  await button(ben, 'Agree to cancel').click()
  await answer(ben, 'Cancel order').click()
  await button(ben, 'List another item').waitFor()
  await findStep(ana, 'Order canceled')
  // The same listing must be on sale again under its old id, and the one-element array rules out a
  // second copy of it.
  expect(await control.findItems({ keyword: 'Brass lamp', status: 'ON_SALE' })).toMatchObject([{ id: order.itemId }])

  // The listing goes on at another price, the order keeps its own.
  await control.changeItem({ id: order.itemId, price: 9000 })
  await openRoute(ana, 'Buying')
  await page.getByRole('tab', { name: 'Completed' }).click()
  // Were the price read from the listing, the row would say $90.00 after the change to 9000 cents.
  await page.getByRole('button', { name: /^Brass lamp \$80.00 Canceled/ }).waitFor()
  await control.checkBooks()
})

journey('a return goes from the web page over the seller’s address and the label to the refund', async (ana) => {
  const { page, control } = ana
  const { charged } = await control.wallet(ANA)
  const order = await buyLamp(ana, { state: 'delivered' })
  await openOrder(ana, ANA, order)
  // The wait for the new page has to start before the click, or a page that opens quickly would be
  // missed.
  const [site] = await Promise.all([page.context().waitForEvent('page'), button(ana, 'Return it').click()])
  await site.getByRole('button', { name: 'Ask for a return' }).click()
  await site.getByText('We’ve told the seller.').waitFor()
  await site.close()
  await findStep(ana, 'You asked for a return')
  // The events are searched as one string, so a fragment in a logged address is found in whichever
  // field it sits.
  expect(JSON.stringify(await control.events({ eventId: 'os_cta_url' }))).not.toContain('#')

  const ben = await ana.secondPhone()
  await openOrder(ben, BEN, order)
  await button(ben, 'Confirm address').click()
  await answer(ben, 'Confirm').click()
  await step(ben, 'Return approved').waitFor()

  await openOrder(ana, ANA, order)
  // The approval came from the other phone. Opening the order afresh brings up a dialog, which
  // covers the page until it is dismissed.
  await answer(ana, 'Not now').waitFor()
  await ana.screenshot('orders/pickup')
  await answer(ana, 'Not now').click()
  await button(ana, 'Send again').click()
  await answer(ana, 'Send label').click()
  await page.getByText('Your return label is on its way').waitFor()
  expect(await control.outbox(ANA)).toHaveLength(2)

  // Handing the parcel to the carrier has no screen in this journey, so control moves the order
  // on.
  await control.moveOrder({ id: order.id, step: 'shipReturn' })
  await findStep(ben, 'Return on its way')
  await button(ben, 'It has arrived').click()
  await answer(ben, 'Confirm').click()
  await button(ben, 'Put up for sale').click()
  await ben.page.getByText('Your item is for sale again', { exact: true }).waitFor()
  await findStep(ana, 'Returned and refunded')
  // The total charged to the card is back where it was before the purchase.
  expect((await control.wallet(ANA)).charged).toBe(charged)
  await control.checkBooks()
})
