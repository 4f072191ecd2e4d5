/*
 * Follows orders from the sale to the payout, including labels, tracking numbers, ratings and
 * notifications. The app's screens do what a seller or buyer would do, and control plays the rest:
 * the carrier, the other party where no second phone is needed, and a server that fails, stalls or
 * loses answers. Several journeys change an order while a screen or dialog for it is open, then
 * check that the app shows the new state. Request counts show that double presses, reopened
 * screens and lost answers don't repeat a step.
 */
import { expect } from 'vitest'
import { eventsOf } from '../support/composedPages.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, goBack, openRoute, pressBackKey } from '../support/navigation.ts'
import {
  ANA,
  answer,
  BEN,
  buyLamp,
  dollars,
  findStep,
  openOrder,
  orderPage,
  rate,
  step,
  submitRating,
} from '../support/orders.ts'
import { standInsOf } from '../support/standIns.ts'

journey(
  'a sale goes from its to-do over another carrier’s label and both ratings to the seller’s balance',
  async (ben) => {
    const { page, control } = ben
    const listings = await control.findItems({ seller: BEN, status: 'ON_SALE' })
    // The check further down that another label lowers the earnings rests on this choice. Without
    // such an item the journey stops here with a clear message instead of at a row that never
    // appears.
    const item = listings.find(({ shippingPayerId, shippingClassId }) => shippingPayerId === 2 && shippingClassId === 2)
    if (!item) throw new Error('Ben has no light item that ships free')
    // Both wallets are read before the order is placed, so the later differences hold this one
    // sale and nothing else.
    const [bensWallet, anasWallet] = [await control.wallet(BEN), await control.wallet(ANA)]
    const { id, earnings: firstEarnings } = await control.placeOrder({ buyer: ANA, itemIds: [item.id] })

    await ben.openAs(BEN)
    await openRoute(ben, 'Selling', { screen: 'SellingInProgress' })
    // A locator is looked up anew at each use. The same constant therefore serves again after each
    // return to the list, and at the end to see the row disappear.
    const row = page.getByTestId('transaction-row').getByRole('button', { name: item.name }).first()
    await row.getByText('Create label').waitFor()
    await ben.screenshot('orders/selling-in-progress')
    await row.click()

    await button(ben, 'Edit: Carrier').click()
    await page.getByRole('textbox', { name: /^Package weight, \d+ pound/ }).fill('4')
    await button(ben, 'Choose a carrier').click()
    await page.getByRole('radio', { name: /UPS/ }).first().click()
    // Holding the request keeps the label unfinished while the buttons are pressed twice, so a
    // second press really comes while the first request is under way. Clearing the faults lets the
    // answer through.
    await control.addFault({ kind: 'hold', path: '/v1/shipping/label/print' })
    await button(ben, 'Save label').dblclick()
    await answer(ben, 'Create label').dblclick()
    await expect.poll(() => control.requests({ path: '/v1/shipping/label/print' })).toHaveLength(1)
    await control.clearFaults()
    await page.getByRole('img', { name: 'Your shipping label' }).waitFor()
    await ben.screenshot('orders/label')
    // As the popup may open at once, the wait for it starts together with the click.
    const [tab] = await Promise.all([page.waitForEvent('popup'), button(ben, 'Print or share').click()])
    await tab.close()
    await goBack(ben)
    // Looking at the label, printing it and going back must not create another one.
    expect(await control.requests({ path: '/v1/shipping/label/print' })).toHaveLength(1)

    // With no order found, the default leaves the carrier undefined and the next check fails on
    // it, rather than this line on destructuring nothing.
    const [{ earnings, trackingCarrier } = { earnings: 0 }] = await control.findOrders({ seller: BEN, state: 'ready' })
    // The label now chosen costs the seller more than the one planned at first, so the earnings
    // must have dropped below those of the new order.
    expect([trackingCarrier, earnings < firstEarnings]).toEqual(['ups', true])
    await orderPage(ben).getByText(dollars(earnings), { exact: true }).waitFor()
    await button(ben, 'It’s on its way').click()
    await answer(ben, 'Confirm').click()
    await button(ben, 'Track package').waitFor()
    await goBack(ben)
    await row.getByText('On its way').waitFor()
    await control.moveOrder({ id, step: 'deliver' })

    const ana = await ben.secondPhone()
    await ana.openAs(ANA)
    await openRoute(ana, 'Buying')
    // Other purchases may carry the same item name. The text picks the one that still waits for a
    // rating.
    const purchase = ana.page
      .getByTestId('transaction-row')
      .getByRole('button', { name: item.name })
      .filter({ hasText: 'Rate the seller' })
    await purchase.waitFor()
    await ana.screenshot('orders/buying')
    await purchase.click()
    await button(ana, 'Rate seller').click()
    await button(ana, '5 out of 5 stars').click()
    await button(ana, 'Well packed').click()
    // Leaves the form half filled. Once it is open again, submitRating is given no stars, so those
    // picked before must have been kept.
    await pressBackKey(ana)
    await button(ana, 'Rate seller').click()
    await submitRating(ana)
    await step(ana, 'Thanks for your rating').waitFor()
    // A full rating prompts for a store review, and it may do so once.
    expect(await standInsOf(ana).given('storeReview.requestStoreReview')).toHaveLength(1)
    await button(ana, 'View receipt').click()
    // The wallet holds a running total of card charges. Its growth since the start is what this
    // order cost, which the receipt must show.
    const charge = dollars((await control.wallet(ANA)).charged - anasWallet.charged)
    await ana.page.getByTestId('receipt').getByText(`Card ****1111${charge}`).waitFor()
    await ana.page.getByText(/^Item number m\d{4}-\d{3}-\d{4}$/).waitFor()
    await ana.screenshot('orders/receipt')

    // Drops the buyer's rating and earlier page views from the logs. Without this the count of
    // review requests at the end would include both ratings instead of the seller's alone.
    await control.clearLogs()
    await row.click()
    await expect.poll(() => eventsOf(ben, 'order_status_view')).toMatchObject([{ status: 'buyer_rated' }])
    await button(ben, 'Rate buyer').click()
    await rate(ben, 4)
    await orderPage(ben)
      .getByText(`${dollars(earnings)} went to your balance.`)
      .waitFor()
    // The money arrives once both sides have rated, and it is the amount after the carrier change,
    // not the one the order began with.
    expect((await control.wallet(BEN)).balance - bensWallet.balance).toBe(earnings)
    expect(await control.requests({ method: 'POST', path: '/v1/review/*' })).toHaveLength(1)
    await goBack(ben)
    await row.waitFor({ state: 'detached' })
    await control.checkBooks()
  },
)

journey('shipping on one’s own needs a good tracking number, and a lost answer ships once', async (app) => {
  const { page, control } = app
  const order = (await control.findOrders({ seller: BEN, state: 'paid' })).find(({ way }) => way === 'own')
  await openOrder(app, BEN, order ?? { itemId: '' })
  await button(app, 'Add tracking').click()
  await page.getByRole('radio', { name: 'DHL Express' }).click()
  // Four digits and a hyphen fall short of the eight characters that the message asks for.
  await page.getByRole('textbox', { name: 'Tracking number' }).fill('12-34')
  await answer(app, 'Next').click()
  await page.getByText('A tracking number has 8 to 30 letters and digits.').waitFor()
  await app.screenshot('orders/tracking')
  // Spaces are no mistake: the entry is stored as the 12 characters JD0146000033, which the
  // order's page shows below.
  await page.getByRole('textbox', { name: 'Tracking number' }).fill(' JD01 4600 0033 ')
  await answer(app, 'Next').click()

  // The parcel counts as shipped although the app hears nothing back. After the notice the page
  // has to find that out by itself, and the request must not be sent a second time.
  await control.addFault({ kind: 'lose', path: '/v1/transaction/shipped', times: 1 })
  await answer(app, 'Confirm').click()
  await answer(app, 'OK').click()
  await button(app, 'Track package').waitFor()
  await orderPage(app).getByText('JD0146000033').waitFor()
  expect(await control.requests({ path: '/v1/transaction/shipped' })).toHaveLength(1)
})

journey('a label that is too light warns first, and costs the seller what the carrier asks', async (app) => {
  const { page, control } = app
  const [order] = await control.findOrders({ seller: ANA, state: 'ready' })
  if (!order) throw new Error('Ana has no order to ship')
  await openOrder(app, ANA, order)
  await button(app, 'Show QR code').click()
  await page.getByRole('img', { name: /QR code/ }).waitFor()
  await app.screenshot('orders/code')
  await goBack(app)
  await button(app, 'It’s on its way').click()
  // This button takes the place of the usual Confirm and shows that the warning came up.
  await answer(app, 'Ship anyway').click()
  await button(app, 'Track package').waitFor()

  // The carrier weighs 30 ounces, more than the label covers. The difference comes off the
  // earnings, so the order returned here has less than the one read at the start.
  const { earnings } = await control.moveOrder({ id: order.id, step: 'deliver', weighedOunces: 30 })
  expect(earnings).toBeLessThan(order.earnings)
  // With the buyer's rating already in, the seller's own rating below is the last step before the
  // payout.
  await control.moveOrder({ id: order.id, step: 'rateAsBuyer' })
  await findStep(app, 'Rate the buyer')
  await app.screenshot('orders/underpaid')
  await button(app, 'See the details').click()
  await page.getByText(`Earnings now${dollars(earnings)}`).waitFor()
  await button(app, 'Got it').click()

  await button(app, 'Rate buyer').click()
  await rate(app, 5)
  await expectRoute(app, 'ShippingAdjustment')
  // 4250 cents is the balance this account starts with, the $42.50 on its profile. The reduced
  // earnings are added to it.
  expect((await control.wallet(ANA)).balance).toBe(4250 + earnings)
  await control.checkBooks()
})

journey('somebody else’s order, a failed load and a step that came too late each say so', async (app) => {
  const { page, control } = app
  const order = await buyLamp(app, { state: 'ready' })
  // The address names the item, not the order. This account neither bought nor sold it, so it gets
  // the notice instead of the order.
  await app.openAs('cora@example.com', `/order/${order.itemId}`)
  await page.getByText('You have no order for this item.').waitFor()

  const ben = await app.secondPhone()
  // Fails once, so the first load shows the retry and pressing it succeeds.
  await control.addFault({ kind: 'crash', path: '/v1/order_status/*', times: 1 })
  await ben.openAs(BEN, `/order/${order.itemId}`)
  await button(ben, 'Try again').click()
  await button(ben, 'It’s on its way').click()
  // The order changes behind the open dialog. The confirmation then asks for a step that the order
  // no longer allows, and the app has to say so and show the current one.
  await control.moveOrder({ id: order.id, step: 'requestCancel' })
  await answer(ben, 'Confirm').click()
  await ben.page.getByText(/This order has changed in the meantime/).waitFor()
  await answer(ben, 'OK').click()
  await step(ben, 'Ana asks to cancel').waitFor()
})

journey('a rating that arrives after its screen was left still shows on the order’s page', async (ana) => {
  await openOrder(ana, ANA, await buyLamp(ana, { state: 'delivered' }))
  await button(ana, 'Rate seller').click()
  // The request itself: were only its answer late, the order's page would know of the rating at once.
  const arrival = Promise.withResolvers<void>()
  // The request stays in the browser until arrival is resolved, so the server knows nothing of the
  // rating until then.
  await ana.page.route('**/v1/review/*', (route) => arrival.promise.then(() => route.continue()))
  await rate(ana, 1, 'Not as described')
  await pressBackKey(ana)
  // The page must have loaded with the old step before the request is let go. Only then does the
  // next wait prove that the page updates without being opened again.
  await step(ana, 'Rate the seller').waitFor()
  arrival.resolve()
  await step(ana, 'Thanks for your rating').waitFor()
})

journey('the label of an order that was canceled meanwhile leads back', async (ben) => {
  const { page, control } = ben
  const order = await buyLamp(ben, { state: 'ready' })
  await openOrder(ben, BEN, order)
  // The failed first load keeps the label screen open, which gives the order time to be canceled
  // before the retry.
  await control.addFault({ kind: 'crash', path: '/v1/shipping/label', times: 1 })
  await button(ben, 'View label').click()
  await button(ben, 'Try again').waitFor()
  await control.moveOrder({ id: order.id, step: 'cancel' })
  await button(ben, 'Try again').click()
  await page.getByText('This order has changed in the meantime').waitFor()
  await button(ben, 'Go back').last().click()
  await page.getByText('This order was canceled. Ana has been refunded.').first().waitFor()
})

journey('a seller hears of a sale, whose notifications open its order, also when it is open already', async (ben) => {
  const { control } = ben
  await ben.openAs(BEN)
  await openRoute(ben, 'Selling', { screen: 'SellingInProgress' })
  await button(ben, 'Turn on').click()
  // The phone has to be registered before the sale, or there would be no address for its
  // notification.
  await expect.poll(async () => (await control.requests({ path: '/v1/push/token' })).length).toBeGreaterThan(0)
  const { id } = await buyLamp(ben)
  const [push] = await control.outbox('1002')
  expect(push?.text).toContain('Brass lamp: Create your label. Ana has paid.')
  // Acts as a press on the delivered notification, with the link taken from the message itself. It
  // can be repeated, which the second half of the journey needs.
  const press = () => standInsOf(ben).emit('messaging.opened', { data: { url: push?.link } })
  await press()
  await step(ben, 'Create your label').waitFor()
  await control.moveOrder({ id, step: 'requestCancel' })
  // The order is already on the screen and has moved on since. The same link must bring the new
  // step, not leave the old one standing.
  await press()
  await step(ben, 'Ana asks to cancel').waitFor()
})
