/*
 * Covers public profiles, the lists of followers and followings, and the user's own profile. The
 * journeys follow, block, search and sort on the screens, then check the names, tiles and counters
 * shown as well as the requests that were sent. Blocking is also tried directly against the server
 * through callAs, past the app's buttons. Faults and changed answers must be in place before the
 * screen that meets them is opened, and they are lifted before the retry that is to succeed,
 * unless they were set to strike once.
 */
import { expect } from 'vitest'
import { api } from '../../src/schema/api.ts'
import type { App } from '../support/app.ts'
import { callAs } from '../support/checkout.ts'
import { scrollUntil } from '../support/composedPages.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, expectRoute, expectRouteOpen, goBack, openRoute } from '../support/navigation.ts'
import { ANA, BEN, CORA } from '../support/offers.ts'
import { changeAnswers } from '../support/otherAnswers.ts'
import { signIn, signOut } from '../support/signIn.ts'
import { standInsOf } from '../support/standIns.ts'
import { expectTiles, tilesOf, topTab } from '../support/tiles.ts'

const BEN_PATH = '/u/1002'

/**
 * Text can be in the page without being on view. Counting visible matches only keeps a hidden copy
 * from satisfying a wait.
 */
const shown = ({ page }: App, text: string | RegExp) => page.getByText(text, { exact: true }).filter({ visible: true })

/** A list reuses its rows, so their order in the page says nothing. */
const namesIn = ({ page }: App, list: string) =>
  page
    .getByTestId(list)
    .getByTestId('followListItem')
    .evaluateAll((rows: HTMLElement[]) =>
      rows
        .sort((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top)
        .map((row) => row.querySelector('[dir=auto]')?.textContent ?? ''),
    )

journey('a visitor follows a seller once, searches and filters their items, and blocks them', async (app) => {
  const { page, control } = app
  // Three items share a word so that search and filter can be told apart. The search alone finds
  // both of this seller's items, the filter for sale drops the sold one, and the other seller's
  // stand must not turn up at all.
  const sold = await control.listItem({ seller: BEN, name: 'Zither with case', price: 9000 })
  await control.placeOrder({ buyer: ANA, itemIds: [sold.id] })
  await control.listItem({ seller: BEN, name: 'Zither strings', price: 1200 })
  await control.listItem({ seller: CORA, name: 'Zither stand', price: 1200 })
  await app.open(BEN_PATH)
  // parseInt reads the leading digits and stops at the space, so "12 Followers" gives 12. The
  // number is the base for the checks after the follow and after the block.
  const followers = Number.parseInt((await button(app, /^\d+ Followers$/).textContent()) ?? '', 10)

  await button(app, 'Follow').click()
  // The follow was pressed while signed out. It is carried out after the sign-in, without a second
  // press.
  await signIn(app, CORA)
  const standIns = standInsOf(app)
  // The refusal has to be set before the button is pressed, as the phone asks for permission at
  // that moment.
  await standIns.set('notifications.requestPermission', 'refuse')
  await button(app, 'Turn on notifications').dblclick()
  await button(app, 'Turn off notifications about this seller').click()
  expect(await standIns.given('notifications.requestPermission')).toHaveLength(1)
  // After a refusal only the phone's settings help.
  await button(app, 'Turn on notifications about this seller').click()
  await expect.poll(() => standIns.given('appSettings.open')).toHaveLength(1)
  await button(app, `${followers + 1} Followers`).waitFor()
  // One POST and nothing else: the double press and the switching of notifications must not touch
  // the follow.
  expect(await control.requests({ path: '/v1/users/*/follow' })).toMatchObject([{ method: 'POST' }])

  const field = page.getByPlaceholder("Search this seller's items")
  // The spaces around the word and its small first letter must not keep the items from being
  // found.
  await field.fill(' zither ')
  await field.press('Enter')
  await expectTiles(tilesOf(app, 'publicProfile'), ['Zither strings', 'Zither with case'])
  // Strikes the request that the filter sends. The retry has to repeat it with both the filter and
  // the search word.
  await control.addFault({ kind: 'crash', path: '/v1/search', times: 1 })
  await button(app, 'For sale').click()
  await button(app, 'Try again').click()
  await expectTiles(tilesOf(app, 'publicProfile'), ['Zither strings'])
  await field.fill('xylograph')
  await field.press('Enter')
  await shown(app, 'No matching items').waitFor()

  await button(app, 'More options').click()
  await page.getByRole('menuitem', { name: 'Block user' }).click()
  await button(app, 'Confirm').click()
  // Blocking also ends the follow, so the counter falls back to where it was before the visitor
  // came.
  await button(app, `${followers} Followers`).waitFor()
  expect(await button(app, 'Follow').isDisabled()).toBe(true)

  // One side has blocked, but the ban holds both ways. Each round lets one of the two act as a
  // buyer of the other, with guestId being the buyer's own id.
  for (const [from, guestId, to] of [
    [CORA, '1003', BEN],
    [BEN, '1002', CORA],
  ] as const) {
    const { id: itemId } = await control.listItem({ seller: to, name: 'Brass lamp', price: 4000 })
    const refusal = /can’t buy from, sell to, or message/
    await expect(callAs(app, from, 'POST /v1/chat/send', { itemId, guestId, message: 'Hi' })).rejects.toThrow(refusal)
    await expect(callAs(app, from, 'POST /v1/offer/validate', { itemIds: [itemId], price: 3500 })).rejects.toThrow(
      refusal,
    )
    // The order is placed through control, without any screen, so this refusal comes from the
    // server and not from a disabled button.
    await expect(control.placeOrder({ buyer: from, itemIds: [itemId] })).rejects.toThrow(refusal)
  }
})

journey('a follow pressed as a visitor neither unfollows nor follows oneself after the sign-in', async (app) => {
  await app.open(BEN_PATH)
  await button(app, 'Follow').click()
  await signIn(app, ANA)
  await button(app, 'Following').waitFor()
  // This account follows the seller already. Had the press been taken as a switch, a DELETE would
  // have gone out after the sign-in.
  await expect.poll(() => app.control.requests({ path: '/v1/users/*/follow' })).toMatchObject([{ method: 'POST' }])

  const ben = await app.secondPhone()
  await ben.open(BEN_PATH)
  // Before the sign-in the app can't know that this is the visitor's own profile. Afterwards the
  // waiting follow has to be dropped.
  await button(ben, 'Follow').click()
  await signIn(ben, BEN)
  await button(ben, 'Details').click()
  await ben.page.getByRole('heading', { name: /reviews from buyers/ }).waitFor()
  await ben.page
    .getByText(/^Clearing out a lifetime of hobbies/)
    .last()
    .waitFor()
  // Still the single request of the first phone. The waits above make sure that the own profile
  // has loaded before this is counted.
  expect(await app.control.requests({ path: '/v1/users/*/follow' })).toHaveLength(1)
})

journey('a profile fails with a reason, recovers, and builds a bundle from its tiles', async (app) => {
  const { page, control } = app
  await callAs(app, ANA, 'DELETE /v1/users/1002/follow')
  await control.listItem({ seller: BEN, name: 'Brass lamp', price: 4000 })
  await app.openAs(ANA, '/u/nobody')
  await shown(app, 'This account doesn’t exist.').waitFor()

  // Lasts until it is cleared, so however often the app loads the profile by itself, it ends at
  // the message.
  await control.addFault({ kind: 'crash', path: '/v1/users/1004' })
  await app.open('/u/1004')
  await shown(app, "We couldn't load this profile").waitFor()
  await control.clearFaults()
  await button(app, 'Try again').click()
  await shown(app, 'No items yet').waitFor()

  await openRoute(app, 'PublicProfile', { userId: '1002' })
  // The cart holds two of this seller's items from the start. Adding the lamp makes three, and
  // removing it makes two again.
  await shown(app, 'You have 2 items from Ben Okafor in your cart').waitFor()
  const topRow = tilesOf(app, 'publicProfile').filter({ has: page.getByRole('img', { name: 'Brass lamp' }) })
  await topRow.getByLabel(/^Add/).first().click()
  await shown(app, 'You have 3 items from Ben Okafor in your cart').waitFor()
  await topRow
    .getByLabel(/^Remove/)
    .first()
    .click()
  await shown(app, 'You have 2 items from Ben Okafor in your cart').waitFor()
  await button(app, 'Go to cart').click()
  await expectRoute(app, 'Cart')
})

journey('the own lists sort with one request, undo into the same place, and block', async (app) => {
  const { control } = app
  // Asks the log afresh at each call, so it reflects what has been cleared or added in the
  // meantime.
  const requests = () => control.requests({ path: '/v1/users/1001/get_followings' })
  await app.openAs(ANA)
  await bottomTab(app, 'Profile').click()
  await button(app, '5 Following').click()
  await expect.poll(() => namesIn(app, 'followings')).toHaveLength(5)
  const newestFirst = await namesIn(app, 'followings')
  // toReversed returns a copy and leaves newestFirst as it was.
  const oldestFirst = newestFirst.toReversed()

  // From here on only the requests caused by sorting, unfollowing and undoing are counted.
  await control.clearLogs()
  await app.page.getByRole('button', { name: 'Sort' }).last().click()
  await button(app, 'Oldest first').click()
  await expect.poll(() => namesIn(app, 'followings')).toEqual(oldestFirst)
  // The second name is chosen on purpose. Put back at the top or at the end instead of its old
  // place, it would break the comparison after the undo.
  await button(app, `Options for ${oldestFirst[1]}`).click()
  await button(app, 'Unfollow').click()
  await topTab(app, '4 following').waitFor()
  await button(app, 'Undo').click()
  await expect.poll(() => namesIn(app, 'followings')).toEqual(oldestFirst)
  // The one request is for the new order. The unfollow and its undo change the list in place
  // without loading it again.
  expect(await requests()).toHaveLength(1)

  await app.page.getByTestId('followings').getByText('Dana Whitfield').click()
  // Nobody has been blocked yet, so this is the profile asking for the current state. The menu is
  // opened only after that answer is in.
  await expect.poll(() => control.requests({ path: '/v1/users/*/block' })).toMatchObject([{ status: 200 }])
  await button(app, 'More options').click()
  await app.page.getByRole('menuitem', { name: 'Block user' }).click()
  await button(app, 'Confirm').click()
  await button(app, 'Follow').waitFor()
  await goBack(app)
  // The blocked account leaves the list, while the others keep the chosen order.
  await expect.poll(() => namesIn(app, 'followings')).toEqual(oldestFirst.filter((name) => name !== 'Dana Whitfield'))

  await topTab(app, '1 follower').click()
  await button(app, 'Options for Cora Lindqvist').click()
  await button(app, 'Block').click()
  await button(app, 'Confirm').click()
  await shown(app, 'No one follows you yet.').waitFor()
  await goBack(app)
  // The counter on the profile has to follow the change made in the list.
  await button(app, '0 Followers').waitFor()
})

journey('the floating sort button leaves room for the retry of a further page', async (app) => {
  const { control } = app
  await app.openAs(BEN)
  await openRoute(app, 'PublicProfileFollow', { userId: '1002', focusTab: 'followers' })
  await app.page.getByTestId('followListItem').first().waitFor()
  // Set after the first rows are there, so the fault meets the next page of the list and not the
  // first.
  await control.addFault({ kind: 'crash', path: '/v1/users/*/get_followers', times: 1 })
  await scrollUntil(app, () => button(app, 'Try again').isVisible())
  // A click fails when another element covers the button. It thus also checks that the floating
  // sort button is out of the way.
  await button(app, 'Try again').click()
  // This name comes from a page beyond the first, so finding it shows that loading went on after
  // the retry.
  await scrollUntil(app, async () => (await namesIn(app, 'followers')).includes('Quinn Harper'))
})

journey('own records that an answer leaves out are no endless wait, but can be asked for again', async (app) => {
  const { page } = app
  // Both answers get all three fields as null. They arrive as successful answers without a record,
  // which the app must not mistake for one still loading.
  const bare = { self: null, profile: null, userProfile: null }
  await changeAnswers(app, '**/v1/users/self', api.UserSelfResponse, (answer) => Object.assign(answer, bare))
  await changeAnswers(app, '**/v1/profile', api.GetProfileResponse, (answer) => Object.assign(answer, bare))
  await app.openAs(ANA)
  await bottomTab(app, 'Profile').click()
  await button(app, 'Try again').waitFor()
  await openRoute(app, 'TrustAndVerification')
  await button(app, 'Try again').last().waitFor()

  // Takes away the changed answers, so the retry receives the real records.
  await page.unrouteAll()
  await button(app, 'Try again').last().click()
  await page.getByText(ANA).waitFor()
})

journey('the own profile leads on, keeps a hidden card hidden, and outlives a sign-out', async (app) => {
  const card = button(app, 'Trust and verification')
  await app.openAs(ANA)
  await bottomTab(app, 'Profile').click()
  // Some names are patterns because their counts may differ. Each entry must open its own page,
  // and going back must lead to the profile again.
  for (const [name, route] of [
    ['$42.50 Balance', 'Balance'],
    [/^\d Coupons$/, 'Coupons'],
    [/^Selling/, 'Selling'],
    [/^Buying/, 'Buying'],
    [/\d reviews/, 'Reviews'],
    ['Trust and verification', 'TrustAndVerification'],
  ] as const) {
    await button(app, name).click()
    await expectRouteOpen(app, route)
    await goBack(app)
    await expectRoute(app, 'Profile')
  }

  await button(app, 'Close').click()
  await button(app, 'OK').click()
  await card.waitFor({ state: 'detached' })
  // The profile is laid out while the answer for the rewards is still held back, so the position
  // read next is that of the unfinished page.
  await app.control.addFault({ kind: 'hold', path: '/v1/rewards/points_balance' })
  await app.open()
  await bottomTab(app, 'Profile').click()
  const placeOfBuying = () => button(app, /^Buying/).boundingBox()
  const place = await placeOfBuying()
  await app.control.clearFaults()
  await shown(app, 'Browse rewards').waitFor()
  // Equal boxes mean that the late answer moved nothing: its room was kept from the start.
  expect(await placeOfBuying()).toEqual(place)
  // The app was opened anew since the card was closed, so the choice must have been stored.
  expect(await card.count()).toBe(0)

  await signOut(app)
  await bottomTab(app, 'Profile').click()
  await button(app, 'Sign in').waitFor()
})
