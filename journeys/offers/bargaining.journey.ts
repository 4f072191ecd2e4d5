/*
 * Plays out bargaining over a price between buyers and a seller, from the first offer to the order
 * that comes of it. The stage is set through control or callAs, which act on the backend directly,
 * and the steps under test go through the buttons of one or two phones. Prices typed into the app
 * are dollars while the backend counts cents, so '36' comes back as 3600. Order matters
 * throughout: an offer has to exist before the other side's chat can answer it, and a fault has to
 * be set before the request it is meant to hit.
 */
import { expect } from 'vitest'
import type { ItemRow } from '../../backend/items/items.ts'
import { api } from '../../src/schema/api.ts'
import type { App } from '../support/app.ts'
import { ANA_ID, chatPath, said, write } from '../support/chat.ts'
import { callAs, orderPlaced, ordersOfItem, placeOrder } from '../support/checkout.ts'
import { eventsOf } from '../support/composedPages.ts'
import { button } from '../support/find.ts'
import { whileAway } from '../support/foreground.ts'
import { journey } from '../support/journey.ts'
import { alertButton, dialogButton, expectFormClosed, listButton, row } from '../support/listingForm.ts'
import { expectRoute, goBack, openRoute } from '../support/navigation.ts'
import { ANA, BEN, CORA, listLamp, namePrice, priceField } from '../support/offers.ts'
import { changeAnswers } from '../support/otherAnswers.ts'
import { field } from '../support/signIn.ts'
import { standInsOf } from '../support/standIns.ts'

const { OFFER_ACCEPTED, OFFER_DENIED } = api.Offer.Status

async function confirmOffer(app: App) {
  await button(app, 'Send offer').click()
  await button(app, 'Yes').click()
}

/**
 * Takes the offer up to the final Yes but doesn't wait for an answer, so callers must wait for
 * whatever they expect next. It needs a page that shows Make offer, such as the item's.
 */
async function sendOffer(app: App, price: string) {
  await button(app, 'Make offer').first().click()
  await namePrice(app, price)
  await confirmOffer(app)
}

journey('an offer is countered, accepted and paid, and the other buyer’s is declined', async (ana) => {
  const { control } = ana
  const { id } = await listLamp(ana)
  await control.makeOffer({ buyer: CORA, itemIds: [id], price: 2500 })
  // Read before the offer and compared after it: sending an offer must leave the buyer's wallet
  // untouched.
  const before = await control.wallet(ANA)
  await ana.openAs(ANA, `/item/${id}`)
  await sendOffer(ana, '32')
  await button(ana, 'Track offer').click()
  await said(ana, 'You offered').waitFor()
  expect(await control.wallet(ANA)).toEqual(before)
  await goBack(ana)
  await button(ana, 'View your offer').first().waitFor()

  const ben = await ana.secondPhone()
  // Set wrong: by this clock the offer has run out.
  await ben.page.clock.install({ time: Date.now() + 2 * 86_400_000 })
  // Counter has to be there although this phone's clock runs two days ahead, so expiry can't be
  // judged by the device's own time.
  await ben.openAs(BEN, chatPath(id))
  await button(ben, 'Counter').click()
  // A counter has to lie above the buyer's $32.00 and may go up to $40.00. $45.00 is refused with
  // that range, and the field keeps the refused price.
  await namePrice(ben, '45')
  await ben.page.getByText('Choose a price from $32.01 to $40.00.').waitFor()
  await button(ben, 'OK').click()
  expect(await priceField(ben).inputValue()).toBe('45.00')
  // Holds back the fee answer for the next price, which opens a gap between typing 36 and knowing
  // what it earns.
  await control.addFault({ kind: 'hold', path: '/v1/sell/smart_fee', times: 1 })
  await priceField(ben).fill('36')
  await button(ben, 'Next').hover()
  // count() reads the page at once without waiting. During the gap no earnings may show, or the
  // seller would see a figure that belongs to another price.
  expect(
    await ben.page
      .getByRole('dialog')
      .getByText(/^You earn/)
      .count(),
  ).toBe(0)
  await control.releaseAnswers()
  await ben.page.getByText('You earn $31.90').waitFor()
  await ben.screenshot('offers/counter')
  // Pressed twice on purpose: a hurried double press still has to end in one counter at $36.00.
  await button(ben, 'Next').dblclick()
  await said(ben, '$36.00').waitFor()

  await button(ana, 'View your offer').first().click()
  await button(ana, 'Accept').click()
  await placeOrder(ana)
  await orderPlaced(ana)
  expect(await ordersOfItem(ana, id)).toMatchObject([{ price: 3600, earnings: 3190 }])
  // Cora's offer was made first, so it leads the list. Accepting Ana's denies hers, and the
  // counter adds no third entry.
  expect((await control.findOffers(id)).map(({ status }) => status)).toEqual([OFFER_DENIED, OFFER_ACCEPTED])
  // Events may arrive after the order is done, hence the polling. The array match also fixes their
  // number: one buy_start, at the countered price, and one offer_make, at the $32.00 first
  // offered.
  await expect.poll(() => eventsOf(ana, 'buy_start')).toMatchObject([{ itemId: id, price: 3600 }])
  await expect
    .poll(() => eventsOf(ana, 'offer_make'))
    .toMatchObject([{ askingPrice: 3200, offerSender: 'from_buyer', homeViewId: expect.any(String) }])
  await control.checkBooks()
})

journey('a seller who adds to the listing what the buyer has asked for sells to them all the same', async (ana) => {
  const { id } = await listLamp(ana)
  await ana.control.makeOffer({ buyer: ANA, itemIds: [id], price: 3200 })
  await ana.openAs(ANA, chatPath(id))
  await write(ana, 'How wide is it?')
  // Ben edits and accepts while Ana is away, so she finds the outcome on her return instead of
  // watching it happen.
  await whileAway(ana, async () => {
    const ben = await ana.secondPhone()
    await ben.openAs(BEN)
    await openRoute(ben, 'ListingStack', { mode: 'edit', itemId: id })
    await row(ben, 'Category').waitFor()
    await field(ben, 'Description').fill('It is 14 inches wide and shines.')
    await listButton(ben, 'Update').click()
    await expectFormClosed(ben)
    await ben.open(chatPath(id))
    await button(ben, 'Accept').click()
    await alertButton(ben, 'Accept').click()
    await dialogButton(ben, 'OK').click()
    // Accepting isn't the last word here. The description changed after Ana made her offer, so she
    // must accept the new listing herself before she can pay the $32.00.
    await said(ben, 'Ana has to confirm, since the listing has changed.').waitFor()
  })
  await said(ana, /^Take another look at Brass lamp/).waitFor()
  await button(ana, 'Accept').click()
  await placeOrder(ana)
  await orderPlaced(ana)
  expect(await ordersOfItem(ana, id)).toMatchObject([{ price: 3200 }])
})

journey('a seller’s rules accept one offer and counter another, which expires after a day', async (app) => {
  const { control } = app
  const [first, second] = [await listLamp(app), await listLamp(app)]
  // With a minimum of 3500, an offer of $36.00 is accepted at once, and one of $30.00 is answered
  // with a counter at $35.00.
  const rules = { minPrice: 3500, autoAccept: true, autoCounter: true }
  for (const { id } of [first, second]) await control.setOfferRules({ itemId: id, rules })

  await app.openAs(ANA, `/item/${first.id}`)
  // The first attempt to send the offer is lost, so the buyer has to press Try again. The check
  // below expects a single order in spite of the two attempts.
  await control.addFault({ kind: 'lose', method: 'POST', path: '/v1/offer', times: 1 })
  await sendOffer(app, '36')
  await button(app, 'Try again').click()
  await app.page.getByText('Offer accepted').waitFor()
  await app.screenshot('offers/accepted-at-once')
  await button(app, 'View order').click()
  await expectRoute(app, 'OrderStatus', { itemId: first.id })
  expect(await ordersOfItem(app, first.id)).toMatchObject([{ price: 3600 }])

  await app.open(`/item/${second.id}`)
  await sendOffer(app, '30')
  await app.page.getByText('The seller offers $35.00').waitFor()
  await app.screenshot('offers/countered-at-once')
  await button(app, 'View counteroffer').click()
  await said(app, '$35.00').waitFor()
  await button(app, 'Accept').waitFor()
  // Moves on by 24 × 3600 = 86,400 seconds, one full day. The chat is opened again afterwards to
  // show the counter as it stands then.
  await control.passTime(24 * 3600)
  await app.open(chatPath(second.id))
  await said(app, 'Expired').first().waitFor()
  // Comes after the wait for Expired because count() doesn't wait and could otherwise pass on a
  // chat that hasn't loaded.
  expect(await button(app, 'Accept').count()).toBe(0)
  await control.checkBooks()
})

/**
 * Edits the listing as Ben, whoever is signed in on the phone, and names a shipping class as its
 * way of delivery. The fees must be asked for first: the update carries their payload and their
 * sum, both worked out for the same item. The stored photo is a path, so the backend's origin goes
 * in front.
 */
async function stopLocalDelivery(app: App, { id, name, price, categoryId, conditionId, photos: [photo] }: ItemRow) {
  const photos = [app.backend.origin + photo]
  const item = { name, price, categoryId, conditionId, photos, shippingClassIds: [2] }
  const { fees, feePayload } = await callAs(app, BEN, 'POST /v1/sell/smart_fee', { sellItem: item })
  const sum = fees.reduce((total: number, fee: api.SalesFee) => total + fee.calculatedFee, 0)
  await callAs(app, BEN, `PUT /v1/item/${id}`, { item, feePayload, fees: sum })
}

journey('a counter goes through the checkout where nothing is approved for it yet', async (app) => {
  const { control } = app
  const lamp = await control.listItem({ seller: BEN, name: 'Brass lamp', price: 4000, isLocal: true })
  const other = await listLamp(app)
  await callAs(app, ANA, 'PUT /v1/payment/methods/quadpay/quadpay/default')
  // Builds a haggle with Ana at $25.00 and Ben's counter at $38.00, which leaves room for the
  // $30.00 she names later.
  const { id: offerId } = await control.makeOffer({ buyer: ANA, itemIds: [lamp.id], price: 2500 })
  const counter = new api.CounterOfferRequest({ price: 3800 })
  await callAs(app, BEN, `POST /v1/offer/${offerId}/counter`, counter)
  await control.writeMessages({ from: ANA, to: BEN, itemId: other.id, texts: ['Hi'] })
  const own = new api.CreateSellerOfferRequest({ itemId: other.id, buyerId: ANA_ID, offerPrice: 2400 })
  await callAs(app, BEN, 'POST /v1/offer/seller', own)

  await app.openAs(ANA, chatPath(lamp.id))
  await button(app, 'Counter').click()
  // Happens after Ana has opened the counter sheet, so her phone still works from the listing as
  // it was with local delivery.
  await stopLocalDelivery(app, lamp)
  await namePrice(app, '30')
  // A locator is looked up anew at each use, so this one serves both dialogs. The alertdialog
  // scope keeps other OK buttons out.
  const confirm = app.page.getByRole('alertdialog').getByRole('button', { name: 'OK' })
  // A link takes the app to the news while the question is still open. Confirming it from there
  // must not send the counter.
  await standInsOf(app).emit('appLinks.url', 'vendaro://app/news/1')
  await expectRoute(app, 'News')
  await confirm.click()
  await goBack(app)
  await button(app, 'Counter').click()
  // The one request is Ben's own counter from the setup. A second would mean that Ana's late OK
  // had sent hers after all.
  expect(await control.requests({ path: `/v1/offer/${offerId}/counter` })).toHaveLength(1)
  await namePrice(app, '30')
  await confirm.click()
  await expectRoute(app, 'Checkout')
  await app.page.getByText('$30.00').filter({ visible: true }).first().waitFor()

  await app.open(chatPath(other.id))
  await button(app, 'Counter').click()
  // Ten percent off Ben's $24.00 is $21.60. Twenty percent off would be $19.20, and that preset
  // must be missing.
  await button(app, /^\$21\.60/).waitFor()
  await app.screenshot('offers/counter-to-seller')
  expect(await button(app, /^\$19\.20/).count()).toBe(0)
  await namePrice(app, '24')
  await app.page.getByText('The seller has already offered you this for $24.00.').waitFor()
  await button(app, 'OK').click()
  await button(app, 'Counter').click()
  await namePrice(app, '22')
  await button(app, 'Send offer').click()
  await button(app, 'Yes').waitFor()
})

journey(
  'an answer that says less claims nothing, and an offer lowered meanwhile leads back to the chat',
  async (app) => {
    const { id: itemId } = await listLamp(app)
    // Strips the status and expiry from the answer to a new offer. The app may then say that the
    // offer was sent, but nothing about how long it stands.
    await changeAnswers(app, '**/v1/offer', api.CreateOfferResponse, ({ offer }) => {
      Object.assign(offer ?? {}, { status: api.Offer.Status.OFFER_UNKNOWN, expireAt: '' })
    })
    const praise = (answer: { statusMessage: string }) => {
      answer.statusMessage = 'Usually answers within an hour'
    }
    await changeAnswers(app, /v1.chat.open/, api.ChatOpenResponse, praise)
    await changeAnswers(app, /v1.chat.messages/, api.ChatMessageResponse, praise)
    await app.openAs(ANA, `/item/${itemId}`)
    await sendOffer(app, '32')
    await app.page.getByRole('heading', { name: 'Offer sent' }).waitFor()
    await app.page.getByText('You can follow your offer in your messages.').waitFor()

    const offerAsSeller = (offerPrice: number) =>
      callAs(app, BEN, 'POST /v1/offer/seller', { itemId, buyerId: ANA_ID, offerPrice })
    await offerAsSeller(3700)
    await button(app, 'Track offer').click()
    await app.page.getByText('Usually answers within an hour').waitFor()
    // Wait for this before Ben lowers his price. Otherwise the chat could load with $36.00 already
    // in it, and the checkout would have no change to report.
    await button(app, 'Accept').waitFor()
    await offerAsSeller(3600)
    await button(app, 'Accept').click()
    await placeOrder(app)
    await app.page.getByText('it’s $36.00 now').waitFor()
    await button(app, 'OK').click()
    await said(app, '$36.00').waitFor()
  },
)

journey('a bundle offer goes from the cart to one order', async (cora) => {
  const { control, page } = cora
  const items = [await listLamp(cora), await control.listItem({ seller: BEN, name: 'Oak clock', price: 2000 })]
  const { id: coraId } = await cora.openAs(CORA)
  for (const { id } of items) {
    await cora.open(`/item/${id}`)
    // The wait is set up before the click, so a quick answer can't slip past it. The next page
    // opens only once the cart has answered.
    await Promise.all([page.waitForResponse('**/v1/cart/open'), button(cora, 'Add to cart').first().click()])
  }
  await cora.open()
  await openRoute(cora, 'Cart')
  await button(cora, 'Make offer').click()
  await priceField(cora).fill('50')
  await button(cora, 'Next').hover()
  await cora.screenshot('offers/bundle')
  await button(cora, 'Next').click()
  await confirmOffer(cora)
  await button(cora, 'Track offer').click()
  await expectRoute(cora, 'Chat')
  await said(cora, '$50.00').waitFor()

  // Both items are searched because the offer names just one of them as its itemId, and the chat
  // is opened under that one.
  const [offer] = (await Promise.all(items.map(({ id }) => control.findOffers(id)))).flat()
  const ben = await cora.secondPhone()
  await ben.openAs(BEN, chatPath(offer?.itemId ?? '', coraId))
  await button(ben, 'Accept').hover()
  await ben.screenshot('offers/bundle-chat')
  await button(ben, 'Accept').click()
  await ben.page.getByRole('alertdialog').getByRole('button', { name: 'Accept' }).click()
  await said(ben, 'You accepted').waitFor()
  const orders = await ordersOfItem(cora, offer?.itemId ?? '')
  // One order has to cover both items at $50.00. Their order within it doesn't matter.
  expect(orders).toMatchObject([{ price: 5000, itemIds: expect.arrayContaining(items.map(({ id }) => id)) }])
  await button(ben, 'Check order status').click()
  await expectRoute(ben, 'OrderStatus')
  await ben.page.getByText('Bundle of 2 items').filter({ visible: true }).first().waitFor()
  await control.checkBooks()
})
