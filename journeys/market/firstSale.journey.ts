import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { inboxRow, openMessages, said, write } from '../support/chat.ts'
import { orderPlaced, placeOrder } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { whileAway } from '../support/foreground.ts'
import { choice, chosen, fill, fillCard } from '../support/forms.ts'
import { journey } from '../support/journey.ts'
import { describeItem, dialogButton, listButton, listingIsLive } from '../support/listingForm.ts'
import { addPhotos, setPrice } from '../support/listingPhotos.ts'
import { bottomTab, goBack } from '../support/navigation.ts'
import { namePrice } from '../support/offers.ts'
import { answer, orderPage, rate, step } from '../support/orders.ts'
import { pull } from '../support/refresh.ts'
import { skipSavePrompt } from '../support/savePrompt.ts'
import { searchFor } from '../support/searchBar.ts'
import { field, openSignIn, signInGone } from '../support/signIn.ts'
import { APPLICANT, sentCodes, submitCode } from '../support/signUp.ts'

const MIA = APPLICANT
const TOM = { ...APPLICANT, email: 'tom@example.com', name: 'Tom Weber', phone: '6285550143' }
const TEAPOT = 'Zanzibar teapot'

/** Of $36: the list price, and Mia's counter. */
const EARNINGS = '$31.90'

const shown = ({ page }: App, text: string | RegExp) => page.getByText(text).filter({ visible: true }).first()

async function signUp(app: App, { email, name, password, phone }: typeof MIA) {
  await openSignIn(app)
  await button(app, 'Continue with email').click()
  await field(app, 'Email address').fill(email)
  await field(app, 'Display name').fill(name)
  await field(app, 'Password').fill(password)
  await button(app, 'Next').click()
  await field(app, 'Mobile number').fill(phone)
  await field(app, 'Mobile number').press('Enter')
  await submitCode(app, (await sentCodes(app, phone))[0])
  await button(app, 'Agree and continue').click()
  await signInGone(app)
}

async function addAddress(app: App, { name }: typeof MIA) {
  const [first = '', last = ''] = name.split(' ')
  await button(app, 'Add new address').click()
  await fill(app, { 'First name': first, 'Last name': last, 'Street address': '7 Warner St', 'ZIP code': '94607' })
  await button(app, 'State, CA').waitFor()
  await button(app, 'Save').click()
  await chosen(app, /7 Warner Street/).waitFor()
  await button(app, 'Save').click()
}

async function setGoal(app: App) {
  await bottomTab(app, 'Sell').click()
  await button(app, 'Savings goal').click()
  await button(app, 'Set a goal').click()
  await field(app, 'I want to earn').fill('50')
  await button(app, 'For Choose a goal').click()
  await app.page.getByRole('radio').first().click()
  await button(app, 'Save goal').click()
}

async function listTeapot(mia: App) {
  await button(mia, 'Add an item').click()
  await addPhotos(mia, 'red')
  await describeItem(mia, TEAPOT)
  await button(mia, 'Ships from Add an address').click()
  await addAddress(mia, MIA)
  await button(mia, 'Ships from 94607').waitFor()
  await setPrice(mia, 36)
  await shown(mia, EARNINGS).waitFor()
  await listButton(mia).click()
  await listingIsLive(mia)
  await dialogButton(mia, 'Close').click()
  await goBack(mia)
}

async function askAndOffer(tom: App) {
  await bottomTab(tom, 'Home').click()
  await searchFor(tom, 'zanzibar')
  await button(tom, new RegExp(TEAPOT)).click()
  await button(tom, 'Like').first().click()
  await button(tom, /^Message( seller)?$/)
    .first()
    .click()
  await write(tom, 'Does it drip?')
  await said(tom, 'Does it drip?').waitFor()
  await goBack(tom)
  await button(tom, 'Make offer').first().click()
  await button(tom, 'Got it').click()
  await namePrice(tom, '32')
  await button(tom, /Add your address/).click()
  await addAddress(tom, TOM)
  await button(tom, /^Payment method/).click()
  await button(tom, 'Add new card').click()
  await fillCard(tom, '4242424242424242')
  await button(tom, 'Add card').click()
  await button(tom, /^Payment method.*4242/).waitFor()
  await button(tom, 'Send offer').click()
  await button(tom, 'Yes').click()
  await button(tom, 'Track offer').click()
  await said(tom, 'You offered').waitFor()
}

/** Two of the Inbox's news greet every new user. */
async function counter(mia: App) {
  await bottomTab(mia, 'Inbox')
    .and(mia.page.getByRole('tab', { name: /3 new/ }))
    .waitFor()
  await openMessages(mia)
  await inboxRow(mia, 'Sell for $32.00').click()
  await said(mia, 'Does it drip?').waitFor()
  await button(mia, 'Counter').click()
  await field(mia, 'Your offer').fill('36')
  await shown(mia, `You earn ${EARNINGS}`).waitFor()
  await button(mia, 'Next').click()
  await said(mia, '$36.00').waitFor()
  await goBack(mia)
}

async function leave(app: App, pages: number) {
  for (let page = 0; page < pages; page++) await goBack(app)
}

/** From the profile, which counts the to-dos, to the order that has this one. */
async function openTodo(app: App, list: 'Selling' | 'Buying', todo: string) {
  await bottomTab(app, 'Profile').click()
  await button(app, new RegExp(`^${list}.*1`)).waitFor()
  await button(app, new RegExp(`^${list}`)).click()
  if (list === 'Selling') await app.page.getByRole('tab', { name: /^In progress/ }).click()
  await app.page.getByTestId('transaction-row').getByRole('button').filter({ hasText: todo }).first().click()
  await orderPage(app).waitFor()
}

async function payOut(mia: App) {
  await button(mia, `${EARNINGS} Balance`).click()
  await button(mia, 'Transfer balance').click()
  await choice(mia, 'Direct deposit').click()
  await button(mia, 'Next').click()
  await fill(mia, { 'Account holder': MIA.name, 'Routing number': '110000000', 'Account number': '000987654321' })
  await button(mia, 'View transfer summary').click()
  await button(mia, 'Transfer now').click()
  await button(mia, 'Yes').click()
  await shown(mia, `We’re sending ${EARNINGS} to your account ending in 4321.`).waitFor()
}

journey('two new users take a teapot from its photo to the payout', async (mia) => {
  const { control } = mia
  const tom = await mia.secondPhone()
  await skipSavePrompt(tom)
  await Promise.all([signUp(mia, MIA), signUp(tom, TOM)])
  await setGoal(mia)
  await listTeapot(mia)
  await whileAway(mia, () => askAndOffer(tom))
  expect(await control.findItems({ seller: MIA.email })).toMatchObject([{ price: 3600, likeCount: 1 }])
  await counter(mia)
  expect((await control.wallet(TOM.email)).charged).toBe(0)

  await pull(tom)
  await button(tom, 'Accept').click()
  await placeOrder(tom)
  await orderPlaced(tom)
  const [order = expect.unreachable()] = await control.findOrders({ buyer: TOM.email })
  expect(await control.wallet(TOM.email)).toMatchObject({ charged: 3600 + order.shipping + order.tax })
  await button(tom, 'Continue shopping').click()
  await shown(tom, '1 order').waitFor()

  await openTodo(mia, 'Selling', 'Create label')
  await orderPage(mia).getByText(EARNINGS, { exact: true }).waitFor()
  await button(mia, 'Create label').click()
  await answer(mia, 'Create label').click()
  await mia.page.getByRole('img', { name: 'Your shipping label' }).waitFor()
  // The closing dialog has a "Go back" of its own.
  await mia.page.getByRole('dialog').waitFor({ state: 'detached' })
  await goBack(mia)
  await button(mia, 'It’s on its way').click()
  await answer(mia, 'Confirm').click()
  await button(mia, 'Track package').waitFor()
  await control.moveOrder({ id: order.id, step: 'deliver' })

  await openTodo(tom, 'Buying', 'Rate the seller')
  await button(tom, 'Rate seller').click()
  await rate(tom, 5)
  await step(tom, 'Thanks for your rating').waitFor()
  await leave(mia, 2)
  await openTodo(mia, 'Selling', 'Rate the buyer')
  await button(mia, 'Rate buyer').click()
  await rate(mia, 4)
  await shown(mia, `${EARNINGS} went to your balance.`).waitFor()

  await button(tom, 'View profile').click()
  await shown(tom, /^1 review$/).waitFor()
  await leave(tom, 3)
  await button(tom, /^4(\.0)? out of 5 stars.*1 review/).waitFor()
  await leave(mia, 2)
  await button(mia, /^5(\.0)? out of 5 stars.*1 review/).waitFor()
  await button(mia, 'Selling').waitFor()
  await bottomTab(mia, 'Sell').click()
  await shown(mia, 'out of $50.00').waitFor()
  await shown(mia, EARNINGS).waitFor()
  await bottomTab(mia, 'Profile').click()
  await payOut(mia)
  expect(await control.payouts(MIA.email)).toMatchObject([{ amount: order.earnings, fee: 0 }])
  expect((await control.wallet(MIA.email)).balance).toBe(0)
  await control.checkBooks()
})
