/*
 * Walks through the lower sections of the item page: the delivery explanation, a bundle's
 * contents, the people who liked an item, and the report form. Each journey picks a sample item by
 * a condition instead of a fixed id, opens its page as one of the sample users and acts on what is
 * drawn. The chosen record also supplies the expected values, such as the number of likers or the
 * id of the item opened next.
 */
import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import type { ItemRow } from '../../backend/items/items.ts'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, openRoute } from '../support/navigation.ts'

/**
 * Throws when nothing fits, so a change in the sample data shows up here and not later as a
 * missing element.
 */
async function findItem({ control }: App, fits: (item: ItemRow) => boolean, seller?: string) {
  const item = (await control.findItems({ seller })).find(fits)
  if (!item) throw new Error('No sample item fits')
  return item
}

/** The page draws a row only when it comes near. */
async function scrollTo({ page }: App, target: Locator) {
  // Call this only for a row the item really has, since the loop ends only once the target is in
  // the DOM. It moves 200 pixels at a time so that no row is jumped over before it is drawn.
  const list = page.getByTestId('itemDetailScreen.list')
  while ((await target.count()) === 0) await list.evaluate((element) => element.scrollBy(0, 200))
  await target.evaluate((element) => element.scrollIntoView({ block: 'center' }))
}

journey('furniture names its delivery partner and explains how it works', async (app) => {
  const { page } = app
  const item = await findItem(app, ({ shippingClassId, sold }) => shippingClassId === null && !sold)
  await app.openAs('ana@example.com', `/item/${item.id}`)
  const link = page.getByRole('link', { name: /How .*works/ })
  await scrollTo(app, link)
  await app.screenshot('item-sections/furniture')
  await link.click()
  // A trial click waits until the button is visible and still but doesn't press it, so the
  // screenshot shows the dialog at rest.
  await button(app, 'Close').click({ trial: true })
  await app.screenshot('item-sections/how-it-works')
  await button(app, 'Close').click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
})

journey('a bundle shows two of its items, then all, and each opens its page', async (app) => {
  const { page } = app
  // Two items show at first, so only a bundle of three or more has the "Show more" button: five
  // items give "Show 3 more".
  const { id, bundledItemIds } = await findItem(app, (item) => item.bundledItemIds.length > 2)
  const last = await findItem(app, (item) => item.id === bundledItemIds.at(-1))
  await app.openAs('ana@example.com', `/item/${id}`)
  const showMore = button(app, `Show ${bundledItemIds.length - 2} more`)
  await scrollTo(app, showMore)
  await app.screenshot('item-sections/bundle')
  // With more than two items, the last one is always among the hidden, so its absence here and its
  // click below prove the expansion.
  expect(await page.getByRole('button', { name: last.name }).count()).toBe(0)
  await showMore.click()
  await page.getByRole('button', { name: last.name }).click()
  await expectRoute(app, 'ItemDetail', { itemId: last.id })
})

journey('a seller sees who liked an item, and opens a liker’s profile', async (app) => {
  const { page } = app
  const item = await findItem(app, ({ likeCount, sold }) => likeCount > 8 && !sold, 'ben@example.com')
  await app.openAs('ben@example.com', `/item/${item.id}`)
  await page.getByRole('button', { name: /Liked by/ }).click()
  const likers = page.getByTestId('itemDetailScreen.peopleWhoLikedYourItemBottomeSheet.liker')
  // A count is read at once without waiting, hence the poll until as many rows are there as the
  // item has likes.
  await expect.poll(() => likers.count()).toBe(item.likeCount)
  await likers.first().click({ trial: true })
  await app.screenshot('item-sections/likers')
  await likers.first().click()
  await expectRoute(app, 'PublicProfile')
})

journey('a report needs a reason that can be sent, and keeps it after a failure', async (app) => {
  const { page, control } = app
  const item = await findItem(app, ({ sold }) => !sold, 'ben@example.com')
  const submit = button(app, 'Send report')
  await app.openAs('ana@example.com', `/item/${item.id}`)
  await expectRoute(app, 'ItemDetail')
  await openRoute(app, 'ReportItem', { itemId: item.id })
  expect(await submit.isDisabled()).toBe(true)
  await page.getByRole('radio', { name: 'Stolen item' }).click()
  await page.getByRole('link', { name: 'See what to do' }).waitFor()
  // This reason leads to advice instead of a report, so choosing it must leave the button
  // disabled.
  expect(await submit.isDisabled()).toBe(true)
  await app.screenshot('item-sections/report')

  await page.getByRole('radio', { name: 'Prohibited item' }).click()
  // Only the first request crashes. The second press follows without choosing a reason again, so
  // it can succeed only if the form kept it.
  await control.addFault({ kind: 'crash', path: '/v1/support/contact', times: 1 })
  await submit.click()
  await button(app, 'OK').click()
  await submit.click()
  await page.getByText('Thanks for your report').waitFor()
  await expectRoute(app, 'ItemDetail')
  // Matching an array also compares its length, so the failed attempt must not have left a second
  // report.
  expect(await control.post('reports')).toMatchObject([{ itemId: item.id, typeId: 1017 }])
})
