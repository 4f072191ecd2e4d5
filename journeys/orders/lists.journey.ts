/*
 * Covers the lists of a person's own affairs: listings for sale, purchases and reviews. Several
 * journeys change the backend while a list is open, or alter its answers on the way, to see that
 * the list doesn't claim what is no longer so. Filters and sorting take effect after a delay, so
 * results are polled instead of read once.
 */
import { expect } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, openRoute } from '../support/navigation.ts'
import { ANA, BEN } from '../support/orders.ts'
import { changeAnswers } from '../support/otherAnswers.ts'

journey('a seller sorts and searches the listings, and switches exactly the ticked ones', async (app) => {
  const { page, control } = app
  // Asks the backend anew at each call, so the counts before and after a change can be compared.
  const onSale = () => control.findItems({ seller: BEN, status: 'ON_SALE' })
  for (const name of ['Zither one', 'Zither two'])
    await control.listItem({ seller: BEN, name, price: name.endsWith('one') ? 300 : 2000 })
  const before = await onSale()
  await app.openAs(BEN)
  await openRoute(app, 'Selling', { screen: 'SellingListings' })
  const rows = page.getByTestId('transaction-row')
  // Rows are recycled, so their order in the page says nothing.
  const topRow = () =>
    rows.evaluateAll(
      (all) =>
        all.toSorted((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top)[0]?.textContent ?? '',
    )
  await rows.first().waitFor()
  expect(await topRow()).toContain('Zither two')
  await app.screenshot('orders/listings')

  const search = page.getByPlaceholder('Search your items').first()
  await button(app, 'Sort by').click()
  await page.getByText('Lowest price').click()
  // Zither one costs $3.00 and Zither two $20.00, so sorting by price turns their order round.
  await expect.poll(topRow).toContain('Zither one')
  await search.fill('nothing like it')
  await page.getByText('No matching listings').waitFor()
  await search.fill('zither')
  await expect.poll(() => rows.count()).toBe(2)

  // The header's, before the rows' own.
  await button(app, 'Edit').first().click()
  for (const name of ['Zither one', 'Zither two']) await page.getByRole('checkbox', { name }).click()
  // Both ticked listings are already on sale, which leaves nothing to put up.
  expect(await button(app, 'Put up for sale').isDisabled()).toBe(true)
  await app.screenshot('orders/bulk')
  // Some backends say no more than that it worked.
  await changeAnswers(app, '**/v1/items/deactivate', api.ItemsResponse, (answer) => {
    answer.dataSet = null
  })
  await button(app, 'Take down').click()
  await page.getByText('2 items are no longer for sale').waitFor()
  // Exactly two fewer than before: the ticked ones are down and the others untouched.
  expect(await onSale()).toHaveLength(before.length - 2)

  await button(app, 'Cancel').click()
  await button(app, 'Put up for sale').first().click()
  // Promote shows up once the listing is back on sale. Without this wait the backend could be
  // asked too early.
  await button(app, 'Promote').waitFor()
  expect(await onSale()).toHaveLength(before.length - 1)

  // The one that is still stopped goes away behind the list's back.
  const [stopped] = await control.findItems({ seller: BEN, keyword: 'Zither', status: 'STOP' })
  await button(app, 'Edit').first().click()
  await page.getByRole('checkbox', { name: stopped?.name }).click()
  // Put on sale and sold to Ana behind the ticked row. The list still takes it for stopped, and
  // its request changes nothing.
  await control.changeItem({ id: stopped?.id ?? '', status: 'ON_SALE' })
  await control.placeOrder({ buyer: ANA, itemIds: [stopped?.id ?? ''] })
  await button(app, 'Put up for sale').click()
  await page.getByText('Nothing was changed').waitFor()
})

journey('editing a listing that was sold while its list was open says so, and the list marks it', async (app) => {
  const { page, control } = app
  const { id } = await control.listItem({ seller: BEN, name: 'Zither', price: 2000 })
  await app.openAs(BEN)
  await openRoute(app, 'Selling', { screen: 'SellingListings' })
  const row = page.getByTestId('transaction-row').filter({ hasText: 'Zither' })
  await row.waitFor()
  // The sale comes after the row is on screen, so Edit is pressed on a listing that the phone
  // still believes to be unsold.
  await control.placeOrder({ buyer: ANA, itemIds: [id] })
  await row.getByRole('button', { name: 'Edit', exact: true }).click()
  await page.getByText('This item has been sold').waitFor()
  await app.screenshot('orders/sold-meanwhile')
  // The filter keeps the button with the words written in it and drops one that merely carries
  // them as its label.
  await button(app, 'Go back').filter({ hasText: 'Go back' }).click()
  await expectRoute(app, 'SellingListings')
  await row.getByText('Sold', { exact: true }).waitFor()
})

journey('purchases that fail to load, or begin with an empty page, don’t read as none', async (app) => {
  const { page, control } = app
  // A page without purchases but with a token for the next one, which means that more may follow.
  const emptyPage = api.GetMyTransactionsResponse.encode(new api.GetMyTransactionsResponse({ nextPageToken: 'more' }))
  await page.route('**/v1/profile/buying?*', async (route) => {
    const url = new URL(route.request().url())
    // The first request gets the empty page. The one with the token loses it on the way, so the
    // backend answers with its real first page. A failed answer passes unchanged, or the crash set
    // below would never reach the app.
    const isFurther = url.searchParams.has('pageToken')
    url.searchParams.delete('pageToken')
    const response = await route.fetch({ url: url.href })
    await route.fulfill({ response, body: isFurther || !response.ok() ? undefined : Buffer.from(emptyPage.finish()) })
  })
  await app.openAs(ANA)
  await control.addFault({ kind: 'crash', path: '/v1/profile/buying', times: 1 })
  await openRoute(app, 'Buying')
  await button(app, 'Try again').waitFor()
  // A failed load mustn't look like an empty history. Try again then has to go past the empty page
  // by itself to reach the purchases.
  expect(await page.getByText('No purchases here yet').count()).toBe(0)
  await button(app, 'Try again').click()
  await page.getByText('Rate the seller').first().waitFor()
  await page.getByRole('tab', { name: 'Completed' }).click()
  await page.getByRole('button', { name: /Bundle of 3 items/ }).waitFor()
})

journey('one’s own reviews filter by stars and by phrase, and the things to improve stay closed', async (app) => {
  const { page } = app
  const reviews = page.getByTestId('review')
  // Used twice, the second time to start afresh. Known for marks the page as loaded, so a missing
  // section afterwards is really missing.
  async function openReviews() {
    await app.openAs(BEN)
    await openRoute(app, 'Reviews', { userId: '1002' })
    await page.getByText('Known for').waitFor()
  }
  await openReviews()
  await button(app, /Poorly packed/).click()
  // Counts the reviews that don't fit the filter and waits for none to be left.
  await expect.poll(() => reviews.filter({ hasNotText: 'Poorly packed' }).count()).toBe(0)
  await button(app, /^4-star reviews/).click()
  await page.getByText('Known for').waitFor({ state: 'detached' })
  // At least one review must be there, since an empty list would also pass the count of misfits
  // below.
  await reviews.first().waitFor()
  await expect.poll(() => reviews.filter({ hasNot: page.getByLabel('4 out of 5 stars') }).count()).toBe(0)

  await button(app, /^25 reviews/).click()
  // Closes the things to improve. Opening the reviews again must not bring them back.
  await button(app, 'Close').click()
  await openReviews()
  await page.getByText('Things to improve').waitFor({ state: 'detached' })
})
