/*
 * Plays the sell form through a real page, from typing and closing to restarting and listing, to
 * show what becomes of an unfinished form. The helpers work the page, while the control object
 * makes the backend fail on request and reports which requests and items it has received. In the
 * draft journeys the number in the banner is a running total, so a step that is added or dropped
 * shifts the counts expected after it. The last two journeys turn to a short form behind a flag
 * and to templates for a new lister.
 */
import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { whileAway } from '../support/foreground.ts'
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
  setTitle,
} from '../support/listingForm.ts'
import { addPhotos, photoCells, setPrice } from '../support/listingPhotos.ts'
import { bottomTab, goBack, openRoute } from '../support/navigation.ts'
import { field } from '../support/signIn.ts'
import { standInsOf } from '../support/standIns.ts'

const BEN = 'ben@example.com'

/**
 * The space after the count keeps 4 from matching 40, and the open end accepts both "draft" and
 * "drafts". Waiting for this button is therefore also the check of how many drafts exist.
 */
const draftBanner = (app: App, count: number) => button(app, new RegExp(`^You have ${count} saved draft`))

/**
 * Returns right after the second press without waiting for an outcome, because callers expect
 * different ones: an error message, a closed form, or a request that is still held back.
 */
async function closeAndSave(app: App) {
  await button(app, 'Close').first().click()
  await alertButton(app, 'Save draft').click()
}

// The account starts with three drafts: saving makes four, and listing from the draft brings the
// banner back to three.
journey(
  'a half-filled form is saved on closing, comes back whole after a restart and is used up by listing',
  async (app) => {
    const { page } = app
    await app.openAs(BEN, '/sell')
    await addPhotos(app, 'red', 'blue')
    await describeItem(app, 'Zanzibar teapot')
    await choose(app, 'Color', 'Green')
    // Typed without number signs and with a space at the end; the reopened draft shows the same
    // two words as "#tea #time".
    await field(app, 'Hashtags').fill('tea time ')
    const freeShipping = page.getByRole('radio', { name: /^You/ })
    await freeShipping.click()
    await expect.poll(() => freeShipping.isChecked()).toBe(true)

    // The first save has to fail and leave the form open with its contents, since the second
    // closeAndSave works on that same form. The backend must be reachable again before it, or the
    // save would fail once more.
    await app.setBackendReachable(false)
    await closeAndSave(app)
    await page.getByText("We couldn't save your draft.").waitFor()
    await alertButton(app, 'OK').click()
    await app.setBackendReachable(true)
    await closeAndSave(app)
    await expectFormClosed(app)

    await app.open('/sell')
    await draftBanner(app, 4).click()
    await button(app, /^Zanzibar teapot/).click()
    for (const name of [
      'Title: Zanzibar teapot',
      'Category, Home, Kitchen, Teapots',
      'Condition, Good',
      'Color, Green',
    ])
      await button(app, name).waitFor()
    // Can be read without polling, because the buttons awaited above show that the draft has been
    // loaded.
    expect(await field(app, 'Hashtags').inputValue()).toBe('#tea #time')
    expect(await photoCells(app).count()).toBe(2)
    await expect.poll(() => freeShipping.isChecked()).toBe(true)

    await setPrice(app, 40)
    await listButton(app).click()
    await listingIsLive(app)
    await button(app, 'List another item').click()
    await draftBanner(app, 3).waitFor()
  },
)

// Three drafts at the start, plus teapot, pan and mug, minus the discarded mug, give the five
// expected at the end.
journey('a form that the system ends in the background is a draft, unless its changes are discarded', async (app) => {
  const { control, page } = app
  // Lists what has reached the backend, so a request aborted inside the browser does not count.
  const saved = () => control.requests({ method: 'POST', path: '/v1/draft_items' })
  await app.openAs(BEN, '/sell')
  await addPhotos(app, 'red')
  await setTitle(app, 'Zanzibar teapot')
  // Nobody presses Close or Save here: going to the background must be enough to send the draft,
  // and the poll runs while the app is still away.
  await whileAway(app, () => expect.poll(saved).toHaveLength(1))
  await app.open('/sell')
  await draftBanner(app, 4).click()
  await button(app, /^Zanzibar teapot/).click()
  await button(app, 'Title: Zanzibar teapot').waitFor()
  expect(await photoCells(app).count()).toBe(1)

  // A save that fails while the app is away is repeated.
  await app.open('/sell')
  await setTitle(app, 'Copper pan')
  // Holds the save request open until the app is in the background, so that the failure falls in
  // that time. The route has to be in place before closeAndSave, and its limit of one lets the
  // repeated request through.
  const away = Promise.withResolvers<void>()
  await page.route('**/v1/draft_items', (route) => away.promise.then(() => route.abort()), { times: 1 })
  await closeAndSave(app)
  await whileAway(app, async () => {
    away.resolve()
    // The teapot's save and the repeated one for the pan make two; the aborted attempt stayed in
    // the browser.
    await expect.poll(saved).toHaveLength(2)
  })

  await app.open('/sell')
  await setTitle(app, 'Tin mug')
  // The mug is already stored as a draft at this point, so Discard has to delete it from the
  // backend too, which the single delete request below confirms.
  await whileAway(app, () => expect.poll(saved).toHaveLength(3))
  await button(app, 'Close').first().click()
  await alertButton(app, 'Discard').click()
  await expectFormClosed(app)
  await expect.poll(() => control.requests({ path: '/v1/draft_items/delete' })).toHaveLength(1)
  await app.open('/sell')
  await draftBanner(app, 5).waitFor()
})

journey('opening a draft first saves what was typed; drafts are deleted after a question', async (app) => {
  const { page, control } = app
  await app.openAs(BEN, '/sell')
  // Text without a title leads to a question when another draft is opened. Cancel leaves the list
  // standing, and going back returns to the form, where a title is then added.
  await field(app, 'Description').fill('No title yet')
  await draftBanner(app, 3).click()
  await button(app, /^Two-person tent/).click()
  await alertButton(app, 'Cancel').click()
  await goBack(app)
  await setTitle(app, 'Zanzibar teapot')
  // A link into the app arrives while the form has unsaved text, so it must ask before leaving.
  await standInsOf(app).emit('appLinks.url', 'vendaro://app/home')
  await alertButton(app, 'Keep editing').click()

  // Opening the tent saves the typed form first. When that save is refused, the tent must not open
  // and replace the text, so the same row is pressed again afterwards.
  await control.addFault({ kind: 'refuse', method: 'POST', path: '/v1/draft_items', message: 'No room.', times: 1 })
  await draftBanner(app, 3).click()
  await button(app, /^Two-person tent/).click()
  await page.getByText('No room.').waitFor()
  await alertButton(app, 'OK').click()
  // A double press must still save the teapot once: the banner goes from three to four, not five.
  await button(app, /^Two-person tent/).dblclick()
  // A tent is dear to ship, so local delivery introduces itself.
  await page.getByText('Sell to buyers nearby').waitFor()
  await button(app, 'Next').click()
  await button(app, 'Not now').click()
  await button(app, 'Title: Two-person tent').waitFor()

  await draftBanner(app, 4).click()
  await button(app, /^Zanzibar teapot/).waitFor()
  await button(app, 'Edit').click()
  for (const name of [/^Two-person tent/, /^Box of board games/]) await page.getByRole('checkbox', { name }).click()
  // The number in the label also confirms that both checkboxes took effect.
  await button(app, 'Delete 2 drafts').click()
  await dialogButton(app, 'Delete').click()
  // Leaving before the row has gone could show the banner with its old count.
  await page.getByText('Box of board games').waitFor({ state: 'detached' })
  await goBack(app)
  await draftBanner(app, 2).waitFor()
  // The tent's draft was just deleted while its form was open underneath; the form survives and
  // can be saved anew.
  await button(app, 'Save draft').waitFor()
})

journey('the short form lists with photos, a title and a price, and has the rest on a second page', async (app) => {
  const { page, control } = app
  await control.setFlags({ set: 'B' })
  await app.openAs(BEN)
  await bottomTab(app, 'Sell').click()
  await button(app, 'List an item').click()
  await addPhotos(app, 'red', 'blue')
  await page.getByRole('textbox', { name: /^Title/ }).fill('Zanzibar teapot [warned]')
  // Goes in key by key, so the comma has to survive the field's handling of each stroke.
  await field(app, 'Price').pressSequentially('12,99')
  expect(await field(app, 'Price').inputValue()).toBe('12,99')
  await field(app, 'Price').fill('2')
  await page.getByText('Set a price of at least $3.00.').waitFor()
  // Until it shows: the fees for the last price may not have been asked for yet.
  await control.addFault({ kind: 'crash', path: '/v1/sell/smart_fee' })
  // The stored price is 123,490 cents. Of $1,234.90 the seller keeps $1,110.91, so $123.99 goes in
  // fees.
  await field(app, 'Price').fill('1234.9')
  await button(app, 'Try again').waitFor()
  // This fault has no limit on its uses, so trying again would keep failing until it is cleared.
  await control.clearFaults()
  await button(app, 'Try again').click()
  await button(app, /^You earn.*\$1,110\.91/).waitFor()

  await button(app, 'Add more details').click()
  await page.getByText('Like new').last().click()
  await field(app, 'Hashtags').fill('Tea Time')
  await choose(app, 'Category', /^Teapots, /)
  await listButton(app).click()
  await dialogButton(app, 'List anyway').click()
  await listingIsLive(app)
  expect(await control.findItems({ keyword: 'zanzibar' })).toMatchObject([
    { price: 123_490, conditionId: 2, categoryId: 50_301, hashtags: ['tea', 'time'] },
  ])
})

// Templates are checkboxes while being picked and become radio cards above the form, which is why
// there are two finders.
journey('a new lister picks templates after the tutorial, lists one and goes on with the next', async (app) => {
  const { page, control } = app
  const template = (name: string) => page.getByRole('checkbox', { name: new RegExp(`^${name}`) })
  const card = (name: string) => page.getByRole('radio', { name: new RegExp(`^${name}`) })
  await giveAddress(app, 'new@example.com')
  await app.openAs('new@example.com')
  await bottomTab(app, 'Sell').click()
  await button(app, 'List an item').click()
  await button(app, 'Estimate earnings').click()
  for (const name of ['Kites', 'Book sets']) await template(name).click()

  // The first choice meets the crash and must leave the page usable, so the loop can press Next
  // again and succeed with the second choice.
  await control.addFault({ kind: 'crash', method: 'POST', path: '/v1/new_lister_onboard', times: 1 })
  for (const choice of ['Save for later', 'List them now']) {
    await button(app, 'Next').click()
    await dialogButton(app, choice).click()
    // An open dialog would cover the Next button that the second round presses.
    await page.getByRole('dialog').waitFor({ state: 'detached' })
  }
  await button(app, 'Title: Kites').waitFor()
  const lamp = await control.listItem({ seller: 'new@example.com', name: 'Lamp' })
  // Another item's form opens on top of the templates and closes unchanged, without a question.
  // The steps after it show that the kite form is still there underneath.
  await openRoute(app, 'ListingStack', { mode: 'edit', itemId: lamp.id })
  await button(app, 'Title: Lamp').waitFor()
  await button(app, 'Close').first().click()
  // Renamed just before switching cards; the new title reappears after the book sets are listed,
  // which proves that edits outlive the switch.
  await setTitle(app, 'Red kite')
  await card('Book sets').click()
  await button(app, 'Title: Book sets').waitFor()

  await addPhotos(app, 'red', 'blue')
  await field(app, 'Description').fill('Three volumes, all without any marks.')
  await choose(app, 'Condition', /^Good/)
  await listButton(app).click()
  await page.getByText('What you could still earn').waitFor()
  await button(app, 'Keep listing').click()
  await button(app, 'Title: Red kite').waitFor()
  expect(await card('Book sets').count()).toBe(0)
})
