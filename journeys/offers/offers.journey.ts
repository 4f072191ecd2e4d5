/*
 * Covers the sheet in which a buyer names a price: its presets, its tutorial, its refusals and
 * where a good price leads. Each journey opens an item page, picks or types a price and watches
 * which step follows. A refusal leaves the sheet open, while a good price leads on to sign-in,
 * delivery or checkout.
 */
import { expect } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRouteOpen, isRouteOpen } from '../support/navigation.ts'
import { ANA, BEN, listLamp, namePrice, priceField } from '../support/offers.ts'
import { signIn } from '../support/signIn.ts'

journey('a preset keeps its price through the tutorial, which shows once', async (app) => {
  const { page } = app
  const { id } = await listLamp(app)
  await app.openAs('new@example.com', `/item/${id}`)
  await button(app, /^\$34\.00/).click()
  // Hovering waits until the button is visible and has stopped moving, so the screenshot doesn't
  // catch the sheet halfway.
  await button(app, 'Got it').hover()
  await app.screenshot('offers/tutorial')
  await button(app, 'Got it').click()
  await button(app, 'Next').hover()
  expect(await priceField(app).inputValue()).toBe('34.00')
  await app.screenshot('offers/sheet')
  await page.keyboard.press('Escape')

  await app.open(`/item/${id}`)
  await button(app, 'Make offer').first().click()
  expect(await priceField(app).inputValue()).toBe('')
})

journey(
  'a refused price stays in the sheet behind its reason, and a visitor signs in after a good one',
  async (app) => {
    const { page, control } = app
    const { id } = await listLamp(app)
    await control.setFlags({ overrides: { 'app-intro-offer-guide': 0 } })
    await app.open(`/item/${id}`)
    const makeOffer = button(app, 'Make offer').first()
    // Measured before the first click, while the button is still in reach. The second click goes
    // to bare coordinates because a locator click would wait for the button to be uncovered.
    const place = await makeOffer.boundingBox()
    await makeOffer.click()
    // The second half of a double tap: it meets the backdrop, before the sheet has arrived.
    await page.mouse.click((place?.x ?? 0) + 20, (place?.y ?? 0) + 20)
    await namePrice(app, '10')
    await page.getByText('Choose a price from $20.00 to $39.60.').waitFor()
    await button(app, 'OK').click()
    expect(await priceField(app).inputValue()).toBe('10.00')

    // An empty message is a no without a reason. Only the body is swapped, and only once, so the
    // same $32.00 passes at the next try.
    const plainNo = Buffer.from(api.ValidateOfferPriceResponse.encode(new api.ValidateOfferPriceResponse()).finish())
    await page.route(
      '**/v1/offer/validate',
      async (route) => route.fulfill({ response: await route.fetch(), body: plainNo }),
      { times: 1 },
    )
    await namePrice(app, '32')
    await page.getByText("The seller can't take this price.").waitFor()
    await button(app, 'OK').click()
    // A visitor is asked to sign in only after the price is found good, not after a refusal.
    expect(await isRouteOpen(app, 'SignIn')).toBe(false)

    await button(app, 'Next').click()
    await signIn(app, ANA)
    await expectRouteOpen(app, 'CheckoutStack')
  },
)

journey('an item that can come both ways asks how, after the price', async (app) => {
  const items = await app.control.findItems({ status: 'ON_SALE' })
  const userId = Number((await app.control.signIn(BEN)).user.id)
  // Needs a listing with both local delivery and shipping that isn't Ben's own. The user id is
  // turned into a number first, as strict comparison with sellerId would otherwise never match.
  const item = items.find(
    (item) => item.localPartnerId !== null && item.shippingClassId !== null && item.sellerId !== userId,
  )
  await app.openAs(BEN, `/item/${item?.id}`)
  await button(app, /20 percent off$/).click()
  await button(app, 'Next').click()
  await button(app, /^Standard shipping/).click()
  await expectRouteOpen(app, 'CheckoutStack')
})
