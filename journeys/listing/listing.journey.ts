/*
 * Takes listings from the filled form to the backend and back: new ones, edits, refusals, lost
 * answers and items that change while they are being edited. The form is worked through shared
 * helpers, and the outcome is then read from the backend's items and requests, because a message
 * on the page alone would not show what was stored. Marks in square brackets within a title make
 * the backend answer with a particular refusal or warning. Faults are placed just before the step
 * they are meant for, as one with a limit is used up by the first requests that match it.
 */
import sharp from 'sharp'
import { expect } from 'vitest'
import { api } from '../../src/schema/api.ts'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { fillCard } from '../support/forms.ts'
import { journey } from '../support/journey.ts'
import {
  alertButton,
  choose,
  describeItem,
  dialogButton,
  expectFormClosed,
  giveAddress,
  listButton,
  listingIsLive,
  openRadioDraft,
  row,
  setTitle,
  titleField,
} from '../support/listingForm.ts'
import { addPhotos, setPrice } from '../support/listingPhotos.ts'
import { expectRoute, goBack, openRoute, pressBackKey } from '../support/navigation.ts'
import { changeAnswers } from '../support/otherAnswers.ts'
import { skipSavePrompt } from '../support/savePrompt.ts'
import { searchFor } from '../support/searchBar.ts'
import { field, signIn } from '../support/signIn.ts'

const BEN = 'ben@example.com'
/**
 * Keep this order. It is the order in which the photos are added and also the order of the color
 * channels that colorOf looks up by index.
 */
const COLORS = ['red', 'green', 'blue']

/**
 * Counts attempts, not successes: refused requests are included with their status.
 */
const sentListings = ({ control }: App) => control.requests({ method: 'POST', path: '/v1/item' })

/**
 * Averages the channels of the downloaded picture and names the strongest. Means of 200, 30 and 20
 * have their maximum at index 0, which is "red". The slice drops an alpha channel, which could
 * otherwise win with an index beyond COLORS.
 */
async function colorOf(url: string) {
  const { channels } = await sharp(await (await fetch(url)).arrayBuffer()).stats()
  const means = channels.slice(0, 3).map(({ mean }) => mean)
  return COLORS[means.indexOf(Math.max(...means))]
}

journey('a visitor lists an item with three photos, signs in at List, and somebody else finds it', async (app) => {
  await app.open('/sell')
  await addPhotos(app, ...COLORS)
  await describeItem(app, 'Zanzibar teapot')
  await setPrice(app, 24)

  // Pressed twice, yet nothing may be sent before signing in, and just one request may follow
  // afterwards.
  await listButton(app).dblclick()
  await expectRoute(app, 'SignInTop')
  expect(await sentListings(app)).toEqual([])
  // List is not pressed again: signing in has to resume the waiting listing by itself.
  await signIn(app, BEN)
  await listingIsLive(app)
  expect(await sentListings(app)).toHaveLength(1)
  const [item] = await app.control.findItems({ seller: BEN, keyword: 'zanzibar' })
  // If no item was found this is an empty list, and the comparison with COLORS below fails instead
  // of passing unnoticed.
  const photos = item?.photos.map((path) => app.backend.origin + path) ?? []
  expect(await Promise.all(photos.map(colorOf))).toEqual(COLORS)
  // Polled because the event may arrive after the page says that the listing is live. The price of
  // 24 is reported in cents, as 2400.
  await expect
    .poll(() => app.control.events({ eventId: 'sell_comp' }))
    .toMatchObject([{ fields: { itemId: item?.id, price: 2400, numberOfPhotos: 3, shippingOption: 0 } }])

  const ana = await app.secondPhone()
  await skipSavePrompt(ana)
  await ana.openAs('ana@example.com')
  await searchFor(ana, 'zanzibar')
  await expectRoute(ana, 'SearchResult')
  await button(ana, /Zanzibar teapot/).click()
  await expectRoute(ana, 'ItemDetail')
  // Compares the start of the address, so anything appended to it is accepted. Attached is enough,
  // since a photo further along need not be visible yet.
  for (const photo of photos) await ana.page.locator(`img[src^="${photo}"]`).first().waitFor({ state: 'attached' })

  await button(app, 'List another item').click()
  await button(app, 'Title:').waitFor()
})

// Takes a full copy of the item before the edit and compares it with the one after, so a field
// that the form drops or resets is noticed even if nobody thought of it here.
journey('correcting one word changes nothing else of an item with tags, smart pricing and offer rules', async (app) => {
  const { control } = app
  const find = async () => (await control.findItems({ seller: BEN, keyword: 'kitchen radio wooden' }))[0]
  // Must be set up before the app opens, so that no unchanged answer is already in use.
  await changeAnswers(app, '**/v1/auto_price_drop/config', api.GetAutoPriceDropConfigResponse, (config) => {
    config.lowerExcludedItemPriceBound = 0
  })
  await app.openAs(BEN, '/sell')
  await openRadioDraft(app)
  await field(app, 'Hashtags').fill('Vintage audio ')
  await app.page.getByRole('radio', { name: /^You/ }).click()
  await button(app, /^Smart pricing/).click()
  await app.page.getByRole('switch', { name: 'Smart pricing' }).setChecked(true)
  await button(app, 'Save').click()
  await listButton(app).click()
  await listingIsLive(app)
  const itemId = (await find())?.id ?? ''
  // Set directly in the backend after listing, so the edit has to preserve values that were not
  // entered in this form.
  await control.setOfferRules({ itemId, rules: { minPrice: 3000, autoAccept: true, autoCounter: false } })
  const before = await find()
  // Makes sure that the tags, the shipping payer and the price floor are really there. Without
  // this, the later comparison would also succeed if they had been missing from the start.
  expect(before).toMatchObject({
    hashtags: ['vintage', 'audio'],
    shippingPayerId: 2,
    smartPricingFloor: expect.any(Number),
  })

  await app.open(`/item/${itemId}`)
  // The item page should finish loading first, or its own request could use up the single crash
  // meant for the edit form.
  await button(app, /^Edit/).waitFor()
  for (const path of [`/v1/item/${itemId}`, '/v1/auto_price_drop/config'])
    await control.addFault({ kind: 'crash', path, times: 1 })
  await button(app, /^Edit/).click()
  // Two requests failed, the item and the pricing settings, and one press has to recover both.
  await button(app, 'Try again').click()
  await expect.poll(() => field(app, 'Hashtags').inputValue()).toBe('#vintage #audio')
  await button(app, /^Smart pricing On/).waitFor()
  await field(app, 'Description').fill('Plays well and has few scratches.')
  await listButton(app, 'Update').click()
  await expectFormClosed(app)

  // The fields that may differ: the text that was typed, and two numbers that the update itself
  // moves on.
  const changed = {
    description: 'Plays well and has few scratches.',
    revision: expect.any(Number),
    updated: expect.any(Number),
  }
  expect(await find()).toEqual({ ...before, ...changed })
  await app.page.getByTestId('itemDetailScreen.list').getByText('Plays well and has few scratches.').waitFor()
})

journey('a phone asks for its details and a valid IMEI, and hashtags are completed and kept short', async (app) => {
  const { page } = app
  // Presses List and waits for the reason, leaving the form open for the next correction.
  const refusesWith = async (message: string) => {
    await listButton(app).click()
    await page.getByText(message).waitFor()
  }
  await app.openAs(BEN, '/sell')
  await openRadioDraft(app)
  await row(app, 'Title').click()
  await titleField(app).fill('Spare phone')
  await titleField(app).press('Enter')
  await row(app, 'Category').click()
  await button(app, 'Search categories').click()
  // Misspelled on purpose: the search still has to offer Smartphones.
  await field(app, 'Search categories').fill('smartfones')
  await button(app, /^Smartphones, /).click()
  await choose(app, 'Brand', 'Axiora')

  await field(app, 'Hashtags').pressSequentially('Tech')
  await button(app, /^#techdeals/).click()
  // The keyboard types into whatever has the focus, so the field must have it back after the
  // suggestion was pressed, or the letters below would go elsewhere.
  await expect.poll(() => field(app, 'Hashtags').and(page.locator(':focus')).inputValue()).toMatch(/#techdeals/)
  // One letter too many: 26 disable List, and after Backspace the remaining 25 are accepted, as
  // the stored tag shows.
  await page.keyboard.type('x'.repeat(26))
  await expect.poll(() => listButton(app).isDisabled()).toBe(true)
  await page.keyboard.press('Backspace')

  await refusesWith('Add this detail: Storage.')
  // One call answers two questions in a row, storage and then carrier; both appear among the
  // stored attributes.
  await choose(app, 'Storage', '256 GB', 'Talkwell')
  // Differs from the valid number below only in its spaces and last digit. By the Luhn rule the
  // first 14 digits add up to 52, so the check digit must be 8, and 9 is refused.
  await field(app, 'IMEI').fill('49 015420 323751 9')
  await field(app, 'IMEI').blur()
  await page.getByText('This IMEI isn’t valid.').waitFor()
  await refusesWith("Enter the phone's IMEI")
  await field(app, 'IMEI').fill('490154203237518')
  await listButton(app).click()
  await listingIsLive(app)

  expect(await app.control.findItems({ keyword: 'spare phone' })).toMatchObject([
    {
      imei: '490154203237518',
      attributes: { Storage: '256 GB', Carrier: 'Talkwell' },
      hashtags: ['techdeals', 'x'.repeat(25)],
    },
  ])
})

journey('a product that the photo may show fills in a phone, and a known photo fills in the next form', async (app) => {
  const { page, control } = app
  await app.openAs(BEN, '/sell')
  await addPhotos(app, 'red')
  await setTitle(app, 'Spare phone')
  await choose(app, 'Category', 'Electronics', 'Phones', 'Smartphones')
  await choose(app, 'Brand', 'Axiora')

  // The first press on the product is refused and must leave the suggestion in place, since the
  // same button is pressed again.
  await control.addFault({ kind: 'refuse', path: '/v1/tavrine/get_updated_item_name', message: 'Not now.', times: 1 })
  await row(app, 'Storage').click()
  await button(app, /^Axiora Nova 14 Pro/).click()
  await page.getByText('Not now.').waitFor()
  await button(app, /^Axiora Nova 14 Pro/).click()
  // No carrier was chosen by hand; it comes with the product, as does the description checked
  // after listing.
  await button(app, 'Carrier, Unlocked').waitFor()
  await choose(app, 'Condition', /^Good/)
  await field(app, 'IMEI').fill('490154203237518')
  await setPrice(app, 400)
  await listButton(app).click()
  await listingIsLive(app)
  expect(await control.findItems({ keyword: 'spare phone' })).toMatchObject([
    { attributes: { Storage: '256 GB', Carrier: 'Unlocked' }, description: expect.stringContaining('6.7-inch') },
  ])

  await button(app, 'List another item').click()
  await button(app, 'Title:').waitFor()
  // The same picture as before. The title returns without being typed, because the photo is
  // recognized from the listing just made.
  await addPhotos(app, 'red')
  await button(app, 'Title: Spare phone').waitFor()
  // Picking a product from the storage list replaces the title and the brand as well, not just the
  // storage.
  await choose(app, 'Storage', /^Pixelund Pocket Mini/)
  for (const name of ['Title: Pixelund Pocket Mini, 64 GB, Unlocked', 'Brand, Pixelund', 'Storage, 64 GB'])
    await button(app, name).waitFor()
})

journey('each refusal is explained and leaves the form as it was; a lost answer lists nothing twice', async (app) => {
  const { page, control } = app
  // Changes nothing but the title between attempts, so a later attempt can get through only if the
  // refusal left the other fields filled in.
  async function listAs(title: string, explanation: string) {
    await setTitle(app, title)
    await listButton(app).click()
    await page.getByText(explanation).waitFor()
  }
  await app.openAs(BEN, '/sell')
  await openRadioDraft(app)

  await listAs('Radio [banned]', "This item can't be listed")
  await dialogButton(app, 'Go back').click()
  // Several marks in one title: accepting the warning leads on to the next refusal instead of
  // listing the item.
  await listAs('Radio [warned] [advice] [noncompliant]', 'Check our rules first')
  await dialogButton(app, 'List anyway').click()
  await page.getByText('We need your contact information').waitFor()
  await dialogButton(app, 'Close').click()

  // The backend accepts the item but its answer is lost, so the app cannot know that it is live.
  // Pressing List again must end at that same item, not at a second one.
  await control.addFault({ kind: 'lose', method: 'POST', path: '/v1/item', times: 2 })
  await setTitle(app, 'Zanzibar radio')
  await listButton(app).click()
  await dialogButton(app, 'OK').click()
  await listButton(app).click()
  await listingIsLive(app)
  expect(await control.findItems({ keyword: 'zanzibar' })).toHaveLength(1)
})

journey('who discards a listing whose answer was lost is told that it is live', async (app) => {
  const { page, control } = app
  await app.openAs(BEN, '/sell')
  await openRadioDraft(app)
  await control.addFault({ kind: 'lose', method: 'POST', path: '/v1/item', times: 2 })
  await listButton(app).click()
  await page.getByText('your item may be live already').waitFor()
  await dialogButton(app, 'OK').click()
  // The item exists although the seller was told of a failure, so discarding the form must not
  // leave them believing that nothing was listed.
  await button(app, 'Close').first().click()
  await alertButton(app, 'Discard').click()
  await expectFormClosed(app)
  await page.getByText('You’ve listed this item already.').waitFor()
})

journey('a listing that needs a card goes out by itself once one is added, and only then', async (app) => {
  const seller = 'new@example.com'
  const { id } = await app.control.listItem({ seller, name: 'Teapot [payment]' })
  await giveAddress(app, seller)
  await app.openAs(seller)
  await openRoute(app, 'ListingStack', { mode: 'new', source: { kind: 'relist', itemId: id } })
  await button(app, 'Title: Teapot [payment]').waitFor()
  await field(app, 'Description').fill('Pours well and has no chips at all.')
  await listButton(app).click()
  await button(app, 'Add a card').waitFor()
  // Leaving the card page without adding a card must not send the listing; an extra request would
  // show up in the statuses at the end.
  await goBack(app)

  await listButton(app).click()
  await button(app, 'Add a card').click()
  await fillCard(app, '4111111111111111')
  await button(app, 'Add card').click()
  await listingIsLive(app)
  // Two presses of List were refused for want of a card. The third request follows the added card
  // without another press.
  expect((await sentListings(app)).map(({ status }) => status)).toEqual([400, 400, 200])
})

journey('an edit is warned, taken off sale, overtaken by a sale, or deleted', async (app) => {
  const { page, control } = app
  const first = await control.listItem({ seller: BEN, name: 'Red teapot' })
  const second = await control.listItem({ seller: BEN, name: 'Blue teapot' })
  const edit = (itemId: string) => openRoute(app, 'ListingStack', { mode: 'edit', itemId })
  // Leaves the changes unsent, so that callers can decide what happens next. The description is
  // long enough to be accepted, unlike the "Too short" used further down.
  async function editAs(itemId: string, title: string) {
    await edit(itemId)
    await setTitle(app, title)
    await field(app, 'Description').fill('Pours well and has no chips at all.')
  }
  await app.openAs(BEN)

  await editAs(first.id, 'Teapot [noncompliant]')
  await listButton(app, 'Update').click()
  await dialogButton(app, 'Add information').click()
  await dialogButton(app, 'Add information').waitFor({ state: 'detached' })
  // Leaving an edit for the missing information must not turn it into a draft, as it would be for
  // a new item.
  expect(await control.requests({ method: 'POST', path: '/v1/draft_items' })).toEqual([])
  await setTitle(app, 'Teapot [warned]')
  await pressBackKey(app)
  await alertButton(app, 'Keep editing').click()
  await listButton(app, 'Update').click()
  await dialogButton(app, 'Update anyway').click()
  await expectFormClosed(app)
  await edit(first.id)
  await button(app, 'Take down').dblclick()
  await expectFormClosed(app)
  // Status 4 is what the item has once taken down; it is 1 when put up for sale again and 5 after
  // deletion.
  expect(await control.findItems({ keyword: 'warned' })).toMatchObject([{ id: first.id, status: 4 }])

  await editAs(second.id, 'Too late')
  // Sold behind the back of the open form, which still offers Update. The change must come after
  // editAs, or the form would open on an item already sold.
  await control.changeItem({ id: second.id, status: 'TRADING' })
  await listButton(app, 'Update').click()
  await page.getByText('This item has been sold').waitFor()
  await dialogButton(app, 'OK').click()
  await expectFormClosed(app)

  await edit(first.id)
  await setTitle(app, 'Zebra teapot [warned]')
  await setPrice(app, 80)
  await field(app, 'Description').fill('Pours well and has one chip.')
  // One press both saves the changes and puts the item back on sale, hence the check of status and
  // price together.
  await button(app, 'Put up for sale').click()
  await dialogButton(app, 'Update anyway').click()
  await expectFormClosed(app)
  expect(await control.findItems({ keyword: 'zebra' })).toMatchObject([{ status: 1, price: 8000 }])

  await edit(first.id)
  // A trial click waits until the button could be pressed but does not press it, so typing starts
  // on a form that is ready.
  await listButton(app, 'Update').click({ trial: true })
  await field(app, 'Description').fill('Too short')
  // Taking down succeeds although the description is refused: the two are separate results, and
  // the message has to tell both.
  await button(app, 'Take down').click()
  await page.getByText("Your item is no longer for sale, but your changes aren't saved. Describe").waitFor()
  await app.screenshot('listing/off-sale')
  await button(app, 'Put up for sale').waitFor()
  await control.addFault({ kind: 'crash', path: '/v1/item/*/status', times: 1 })
  // The first deletion meets the crash and ends at OK with the form still open; the second goes
  // through and leads to the seller's listings.
  for (const outcome of ['OK', 'Manage listings']) {
    await button(app, 'Delete').click()
    await alertButton(app, 'Delete').click()
    await dialogButton(app, outcome).click()
  }
  await expectRoute(app, 'SellingListings')
  expect(await control.findItems({ keyword: 'zebra' })).toMatchObject([{ status: 5 }])
})
