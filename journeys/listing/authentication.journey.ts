/*
 * Takes a listed handbag through the authenticity check: offered and paid, mandatory and free, or
 * declined. The price decides which kind the seller meets, so each journey starts with the same
 * listing steps and differs in the dollars it passes. The seller then photographs the bag, fills
 * in the form and submits it, while the control side plays the experts who ask for more photos or
 * approve. The listing's status on the server shows at the end whether the item is live or held
 * back.
 */
import { expect } from 'vitest'
import { api } from '../../src/schema/api.ts'
import type { App } from '../support/app.ts'
import { listedItem, openDescribedForm, pressList } from '../support/describedListing.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { addPhotos, setPrice } from '../support/listingPhotos.ts'
import { expectRoute, openRoute } from '../support/navigation.ts'

const NAME = 'Heirloom bag'
const { PENDING_REVIEW } = api.AuthenticItemStatus.Status

/**
 * At $200 the check can be declined, at $400 it can't. Ends just past the page that explains the
 * benefits.
 */
async function listBag(app: App, dollars: number) {
  await openDescribedForm(app, NAME, 'Handbags')
  await addPhotos(app, 'brown')
  await setPrice(app, dollars)
  await pressList(app)
  await app.page.getByText('Get your item authenticated').hover()
  await app.screenshot('authentication/benefits')
  await button(app, 'Next').click()
}

/**
 * The button opens the camera, which then asks for one photo per guide. Each guide is awaited
 * before its shot, so a photo can't be taken while the previous guide is still up.
 */
async function shoot(app: App, firstType: string, ...guides: string[]) {
  await button(app, firstType).click()
  for (const guide of guides) {
    await app.page.getByText(guide).waitFor()
    await button(app, 'Take photo').click()
  }
  await app.page.getByText('Got it. Check your photos below.').waitFor()
  await app.screenshot('authentication/camera')
  await button(app, 'Done').click()
}

async function fillIn(app: App) {
  await button(app, 'Get started').click()
  await shoot(app, 'Front', 'The whole front', 'The logo', 'The serial number')
  await app.page.getByRole('textbox', { name: 'Serial number' }).fill('SN-204')
}

journey('an offered check goes through photos, the fee and a second round to its verdict', async (app) => {
  const { page, control } = app
  await listBag(app, 200)
  await app.screenshot('authentication/instruction')
  await fillIn(app)
  await page.getByRole('checkbox', { name: /certificate/ }).click()
  await app.screenshot('authentication/form')
  // The fee is measured as a difference, so earlier charges to this seller don't matter.
  const before = await control.wallet('ben@example.com')

  // The fault strikes the first submission only. The second must go through without anything being
  // entered again.
  await control.addFault({ kind: 'lose', path: '/v1/item/*/authentication', times: 1 })
  await button(app, 'Submit').click()
  await button(app, 'OK').click()
  await button(app, 'Submit').click()
  await page.getByText('Authenticity check').waitFor()
  await app.screenshot('authentication/checkout')
  await page.getByRole('checkbox').click()
  await button(app, 'Place order').click()
  await button(app, 'Yes').click()
  await page.getByText(/Our experts will look at your item/).waitFor()
  // A fee charged again because of the repeated submission would show up in this difference.
  expect((await control.wallet('ben@example.com')).charged - before.charged).toBe(1620)

  const { id: itemId } = await listedItem(app, NAME)
  await control.decideOnAuthentication(itemId, 'more-photos')
  await app.open()
  await openRoute(app, 'ListingStack', { mode: 'edit', itemId })
  await page.getByText('We need more photos to authenticate your item').waitFor()
  // The second round asks for photos alone, so the serial number and other text fields must be
  // gone.
  expect(await page.getByRole('textbox').count()).toBe(0)
  await button(app, 'Authenticate').click()
  // Only the requested photo is taken this time, hence a single guide.
  await shoot(app, 'Logo', 'The logo')
  await button(app, 'Submit').click()
  await page.getByText("We're checking that your item is authentic").waitFor()

  await control.decideOnAuthentication(itemId, 'approved')
  // The approval must be visible on the item's page outside the seller's own session.
  const ana = await app.secondPhone()
  await ana.open(`/item/${itemId}`)
  await ana.page.getByText('Checked for authenticity').waitFor()
})

journey('a mandatory check is free and can wait, with all that was entered, but holds the item back', async (app) => {
  await listBag(app, 400)
  await button(app, 'Get started').waitFor()
  // The count doesn't wait, so "Get started" is awaited first to be sure that the page is drawn.
  expect(await button(app, 'No thanks').count()).toBe(0)
  await fillIn(app)
  await button(app, 'Finish later').click()
  await app.page.getByText('Your listing goes live once your item is authenticated.').waitFor()
  await expectRoute(app, 'SellingListings')
  await app.screenshot('authentication/later')

  const { id: itemId } = await listedItem(app, NAME)
  await openRoute(app, 'ItemAuthentication', { itemId })
  // The serial number typed before "Finish later" must still be there when the check is opened
  // again.
  expect(await app.page.getByRole('textbox', { name: 'Serial number' }).inputValue()).toBe('SN-204')
  // Two quick presses must lead to one submission, which the request count at the end confirms.
  await button(app, 'Submit').dblclick()
  // The item stays stopped while its review is pending, even though the seller has finished.
  await expect
    .poll(() => listedItem(app, NAME))
    .toMatchObject({ status: api.Item.Status.STOP, authenticationStatus: PENDING_REVIEW })
  expect(await app.control.requests({ path: '/v1/item/*/authentication' })).toHaveLength(1)
})

journey('a declined check leaves the listing live', async (app) => {
  await listBag(app, 200)
  await button(app, 'No thanks').click()
  await app.page.getByText('Your listing is live.').waitFor()
  // Declining leaves no trace of a check on the item.
  await expect.poll(() => listedItem(app, NAME)).toMatchObject({ authenticationStatus: null })
})
