/*
 * Takes a seller through the delivery part of the listing form: weighing the package, choosing a
 * carrier class, giving sizes and switching the delivery method. Most steps go from the form to
 * the label page, on to the classes and back, so going back has to undo them in that order. Tips
 * come up along the way and must be closed before the next step. The listed item, read from the
 * server at the end, proves that the choices made on screen were stored.
 */
import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { listedItem, openDescribedForm, pressList } from '../support/describedListing.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { choose } from '../support/listingForm.ts'
import { addPhotos, setPrice } from '../support/listingPhotos.ts'
import { goBack } from '../support/navigation.ts'
import { field } from '../support/signIn.ts'

// A row's middle belongs to its help button.
const AT_ITS_MARK = { position: { x: 26, y: 40 } }

const radio = ({ page }: App, name: RegExp) => page.getByRole('radio', { name })
/**
 * The field's name contains its current amount, so the pattern accepts any number and still finds
 * the field after a new value is entered.
 */
const weight = ({ page }: App, unit: string) => page.getByRole('textbox', { name: new RegExp(`weight, \\d+ ${unit}`) })
const sizes = ({ page }: App) => page.getByRole('dialog').getByRole('textbox', { name: /^Package size/ })

/**
 * Replaces both amounts and moves on to the classes. An empty string leaves that unit out, so no
 * pounds and 2 ounces make 2 ounces in all.
 */
async function weigh(app: App, pounds: string, ounces: string) {
  await weight(app, 'pound').fill(pounds)
  await weight(app, 'ounce').fill(ounces)
  await button(app, 'Choose a carrier').click()
}

async function closeTip(app: App, title: string) {
  const tip = app.page.getByRole('heading', { name: title })
  await tip.waitFor()
  await button(app, 'Got it').click()
  // The next press has to wait until the tip is really gone.
  await tip.waitFor({ state: 'detached' })
}

journey(
  'a seller weighs the package, chooses a class that fits and is warned of an envelope’s protection',
  async (app) => {
    const { page } = app
    await openDescribedForm(app, 'Glazed teapot', 'Teapots')
    await addPhotos(app, 'red')
    await setPrice(app, 50)
    await radio(app, /^You /).click()

    await button(app, /^Label /).click()
    await closeTip(app, 'We found a label for you')
    await app.screenshot('listing/package')
    await weight(app, 'pound').click()
    await closeTip(app, 'Weigh the whole package')
    await weigh(app, '1', '0')
    await radio(app, /^USPS Ground/).click()
    await app.screenshot('listing/classes')
    await goBack(app)
    await weight(app, 'pound').click()
    // Pressing the field selects its text. Typing before the selection is there would add to the
    // old "1" instead of replacing it.
    await page.waitForFunction(() => String(getSelection()) === '1')
    await page.keyboard.type('190')
    await button(app, 'Choose a carrier').click()
    await page.getByText('No carrier takes a package').waitFor()
    // Without a class that takes 190 pounds there is nothing to save.
    expect(await button(app, 'Save label').isDisabled()).toBe(true)
    await app.screenshot('listing/too-heavy')
    // Once from the classes to the weight, and once more to the form.
    await goBack(app)
    await goBack(app)
    await pressList(app)
    // Listing is stopped for the same reason, even though the label page was left without saving.
    await page.getByRole('dialog').getByText('No carrier takes a package').waitFor()
    await button(app, 'OK').click()

    await button(app, /^Label /).click()
    // The weight that didn't fit is kept, so the seller can correct it.
    expect(await weight(app, 'pound').inputValue()).toBe('190')
    await weigh(app, '', '2')
    await radio(app, /Envelope/).click()
    await button(app, 'Close the size tip').click()
    await button(app, 'Check size limits').click()
    await page.getByText('Up to 3 oz, envelope included.').hover()
    await app.screenshot('listing/envelope')
    await button(app, 'Got it').click()
    await button(app, 'Save label').click()
    // The item costs $50, more than the $20 an envelope covers, so the warning comes on saving,
    // and listing later needs "List anyway".
    await page.getByText('Envelopes are protected up to $20').waitFor()
    await button(app, 'Got it').click()

    await page.getByText('$43.01').waitFor()
    await pressList(app)
    await button(app, 'List anyway').click()
    await page.getByText('Your listing is live.').waitFor()
    expect(await listedItem(app, 'Glazed teapot')).toMatchObject({
      shippingClassId: 7,
      packageOunces: 2,
      shippingPayerId: 2,
    })
  },
)

journey('the suggested label follows a category that is chosen last', async (app) => {
  await openDescribedForm(app, 'Heirloom', 'Teapots')
  // The answer is held back while the seller picks another category and types, so it arrives late
  // and in the middle of typing.
  await app.control.addFault({ kind: 'hold', path: '/v1/shipping/listing/state', times: 1 })
  await choose(app, 'Category', 'Music', 'Instruments', 'Guitars')
  await field(app, 'Description').pressSequentially('It ')
  await app.control.releaseAnswers()
  // The label must follow the guitar category even though the answer came after other input.
  await button(app, /^Label.*FedEx Home/).waitFor()

  // It is dear to ship, so local delivery introduces itself, but not while somebody types.
  await field(app, 'Description').pressSequentially('sounds well.')
  // The field still has the focus here. Only when it loses it may the introduction appear.
  expect(await button(app, 'Skip').count()).toBe(0)
  await field(app, 'Description').blur()
  await button(app, 'Skip').click()
})

journey('a carrier that bills by size asks for it, and a failed choice of delivery is sent again', async (app) => {
  const { page, control } = app
  await control.setFlags({ overrides: { 'fedex-ups-underpaid-shipping': 2 } })
  await openDescribedForm(app, 'Glazed teapot', 'Teapots')
  await addPhotos(app, 'red')
  await setPrice(app, 50)

  await button(app, /^Label /).click()
  await closeTip(app, 'We found a label for you')
  await app.screenshot('listing/package-v2')
  await button(app, 'Choose a carrier').click()
  // The price is part of the row's name. Looking for $9.99 now and $12.99 later proves that the
  // sizes changed the rate.
  await radio(app, /^UPS Ground, \$9.99/).click(AT_ITS_MARK)
  // The fields come in the order length, width and height, which the stored package repeats: 12,
  // 10.5 and 8.
  for (const [index, inches] of ['12', '10.5', '8'].entries()) await sizes(app).nth(index).fill(inches)
  await app.screenshot('listing/sizes')
  await button(app, 'Update rates').click()
  await page.getByText('We updated your shipping rates').waitFor()
  await radio(app, /^UPS Ground, \$12.99/).click(AT_ITS_MARK)
  await app.screenshot('listing/classes-v2')
  await button(app, 'Save').click()
  // Local delivery is cheaper than this label, so the form tells of it.
  await button(app, 'Skip').click()
  await button(app, /^Label UPS Ground/).waitFor()

  const path = '/v1/shipping/listing/state'
  // Without a limit the fault stays until it is cleared, so the app's own second tries fail as
  // well.
  await control.addFault({ kind: 'drop', path })
  await button(app, /^Delivery /).click()
  await radio(app, /^Ship on your own/).hover()
  await app.screenshot('listing/methods')
  await radio(app, /^Prepaid label and local delivery/).click()
  // Once for the choice and once on the return to the form, each of them twice on a broken line.
  const lost = async () => (await control.requests({ path })).filter(({ status }) => !status).length
  // Requests that never got an answer have no status, and these are the ones counted: two
  // occasions with two tries each.
  await expect.poll(lost).toBe(4)
  await page.getByText("We couldn't load your delivery options.").waitFor()
  await control.clearFaults()
  // The retry has to send the chosen method again, not just load the old one: the local partner
  // stored at the end depends on it.
  await button(app, 'Try again').click()
  await button(app, /^Local Swiftlane/).hover()
  await app.screenshot('listing/delivery')

  await pressList(app)
  await page.getByText('Your listing is live.').waitFor()
  expect(await listedItem(app, 'Glazed teapot')).toMatchObject({
    shippingClassId: 4,
    localPartnerId: 1,
    packageInches: { length: 12, width: 10.5, height: 8 },
  })
})
