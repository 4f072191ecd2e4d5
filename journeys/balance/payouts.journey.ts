import { expect } from 'vitest'
import { api } from '../../src/schema/api.ts'
import type { App } from '../support/app.ts'
import { callAs, dollars } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { choice, field, fill, fillCard } from '../support/forms.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, goBack, isRouteOpen, openRoute, pressBackKey } from '../support/navigation.ts'
import { changeAnswers } from '../support/otherAnswers.ts'

const [ANA, BEN] = ['ana@example.com', 'ben@example.com']
const DAY = 86_400

const detail = ({ page }: App, title: string) => page.getByRole('group', { name: title, exact: true })
const expectDetail = (app: App, title: string, text: string) => detail(app, title).filter({ hasText: text }).waitFor()
const expectBalance = ({ page }: App, cents: number) =>
  page.getByTestId('balance.amount').getByText(dollars(cents)).waitFor()
const transfersTab = ({ page }: App) => page.getByRole('tab', { name: 'Transfers' })

async function choose(app: App, kind: 'Direct deposit' | 'Instant pay', amount: string) {
  await choice(app, kind).click()
  await app.page.getByRole('textbox', { name: 'Amount' }).fill(amount)
  await button(app, 'Next').click()
}

async function transferNow(app: App) {
  await button(app, 'Transfer now').click()
  await button(app, 'Yes').click()
}

journey(
  'a direct deposit shows its fee below $10, is paid once, can be cancelled, and arrives after days',
  async (app) => {
    const { page, control } = app
    const { balance } = await control.wallet(BEN)
    await app.openAs(BEN, '/balance')
    await expectBalance(app, balance)
    await app.screenshot('balance/balance')
    await button(app, 'Transfer balance').click()

    await choose(app, 'Direct deposit', '9.99')
    await page.getByText('Small direct deposits have a fee').waitFor()
    await button(app, 'OK').click()
    await page.getByPlaceholder('********6789').waitFor()
    await app.screenshot('balance/account')
    await button(app, 'View transfer summary').click()
    await expectDetail(app, 'Fee', '-$2.00')
    await expectDetail(app, 'You get', '$7.99')
    await app.screenshot('balance/summary')
    await button(app, 'Transfer now').click()
    await button(app, 'Yes').dblclick()
    await page.getByText('We’re sending $7.99 to your account ending in 6789.').waitFor()
    await app.screenshot('balance/success')
    expect(await control.requests({ path: '/v1/bills/request' })).toHaveLength(1)
    // Until the dialog has gone, the back key belongs to it.
    await page.getByText('Make changes').waitFor({ state: 'detached' })
    await pressBackKey(app)
    await expect.poll(() => isRouteOpen(app, 'TransferSummary')).toBe(false)

    await openRoute(app, 'Balance')
    await expectBalance(app, balance - 999)
    await page.getByText('-$9.99').waitFor()
    await transfersTab(app).click()
    await button(app, /Pending.*\$7\.99/).click()
    await expectDetail(app, 'Account number', '********6789')
    await app.screenshot('balance/detail')
    await button(app, 'Cancel this deposit').click()
    await button(app, 'Cancel deposit').click()
    await button(app, 'Back to balance').click()
    await expectBalance(app, balance)
    await button(app, /Canceled.*\$7\.99/).waitFor()
    await app.screenshot('balance/transfers')

    await button(app, 'Transfer balance').click()
    await choose(app, 'Direct deposit', '10')
    await button(app, 'View transfer summary').click()
    await expectDetail(app, 'Fee', 'Free')
    await transferNow(app)
    await expectRoute(app, 'TransferSuccess')
    await control.passTime(2 * DAY)
    await openRoute(app, 'Balance', { screen: 'DepositHistory' })
    await button(app, /^Direct deposit.*\$10\.00/).click()
    await expectDetail(app, 'Status', 'Completed')
    expect(await button(app, 'Cancel this deposit').count()).toBe(0)

    const seen = JSON.stringify([await control.requests(), await control.events(), app.consoleLines])
    expect(seen).not.toMatch(/000123456789|123456780/)
    await control.checkBooks()
  },
)

journey('instant pay leads from the identity check over a debit card to the money', async (app) => {
  const { page, control } = app
  await app.openAs(ANA, '/balance')
  await button(app, 'Transfer balance').click()
  await choice(app, 'Instant pay').click()
  await page.getByText('You get, after a $3.00 fee').waitFor()
  await app.screenshot('balance/transfer')
  await button(app, 'Next').click()
  await button(app, 'Verify identity').waitFor()
  expect(await button(app, 'Choose a debit card').isDisabled()).toBe(true)
  await app.screenshot('balance/setup')
  await button(app, 'Verify identity').click()
  await expectRoute(app, 'GovernmentIdVerification')
  await control.decideOnId(ANA, 'passed')
  await goBack(app)

  await button(app, 'Choose a debit card').click()
  await button(app, /Add.*card/).click()
  await fillCard(app, '4242 4242 4242 4242')
  await button(app, 'Add card').click()
  await page.getByText("We couldn't add your card").waitFor()
  await app.screenshot('balance/card-error')
  await button(app, 'Use direct deposit').click()
  await expectRoute(app, 'TransferBalance')
  expect(await isRouteOpen(app, 'PaymentMethodAddCard')).toBe(false)

  await button(app, 'Next').click()
  await button(app, 'Choose a debit card').click()
  for (const number of ['4000 0566 5566 5556', '5200 8282 8282 8210']) {
    await button(app, /Add.*card/).click()
    await fillCard(app, number)
    await button(app, 'Add card').click()
    await choice(app, new RegExp(number.slice(-4))).waitFor()
  }
  await app.screenshot('balance/cards')
  await choice(app, /5556/).click()
  await expectDetail(app, 'Debit card', '5556')
  await expectDetail(app, 'You get', '$39.50')
  await app.screenshot('balance/summary-card')
  await transferNow(app)
  await button(app, 'Back to balance').click()
  await expectBalance(app, 0)
  expect(await button(app, 'Transfer balance').isDisabled()).toBe(true)
  expect(await control.payouts(ANA)).toMatchObject([{ state: 'done', amount: 4250, card: { lastFour: '5556' } }])
  await control.checkBooks()
})

journey('a payout goes to the bank account just entered, also when its save answers without it', async (app) => {
  await changeAnswers(app, '**/v1/bank_account', api.SaveBankAccountResponse, (answer, method) => {
    if (method === 'POST') answer.bankAccount = null
  })
  await app.openAs(BEN)
  await openRoute(app, 'TransferBalance')
  await choose(app, 'Direct deposit', '12')
  await fill(app, { 'Routing number': '110000000', 'Account number': '11112222' })
  await button(app, 'View transfer summary').click()
  await expectDetail(app, 'Account number', '****2222')
})

journey('a bank account that another phone has replaced is shown before any money goes there', async (app) => {
  const { page, control } = app
  await app.openAs(BEN)
  await openRoute(app, 'TransferBalance')
  await choose(app, 'Direct deposit', '20')
  await page.getByPlaceholder('********6789').waitFor()
  const account = { holdersName: 'Ben Okafor', routingNumber: '123456780', accountNumber: '55554444' }
  await callAs(app, BEN, 'POST /v1/bank_account', account)
  await button(app, 'View transfer summary').click()
  await expectDetail(app, 'Account number', '********6789')
  await transferNow(app)
  await page.getByText('Your bank account has changed').waitFor()
  await button(app, 'OK').click()
  await expectDetail(app, 'Account number', '****4444')
  expect(await control.payouts(BEN)).toHaveLength(2)
  await transferNow(app)
  await page.getByText('ending in 4444').waitFor()
})

journey('a seller who must identify himself is led there by his payout, and then gets his money', async (app) => {
  const { control } = app
  const CHEN = 'check@example.com'
  const { id } = await control.listItem({ seller: CHEN, name: 'Red boots', price: 4000 })
  await control.placeOrder({ buyer: ANA, itemIds: [id], state: 'completed' })
  const account = { holdersName: 'Chen Wu', routingNumber: '123456780', accountNumber: '55554444' }
  await callAs(app, CHEN, 'POST /v1/bank_account', account)
  await app.openAs(CHEN)
  await openRoute(app, 'TransferBalance')
  await choose(app, 'Direct deposit', '20')
  await button(app, 'View transfer summary').click()
  await transferNow(app)
  await button(app, 'Verify identity').click()
  await expectRoute(app, 'CipAddressSelect')
  // Until the dialog has gone, the back key belongs to it.
  await button(app, 'Verify identity').waitFor({ state: 'detached' })
  await app.screenshot('balance/identify')
  await control.liftDemands(CHEN)
  await pressBackKey(app)
  await transferNow(app)
  await expectRoute(app, 'TransferSuccess')
})

journey('a refused payout can be tried again; one without an answer cannot, and leads to the history', async (app) => {
  const { page, control } = app
  const path = '/v1/instant_pay/transfer'
  await app.openAs(BEN, '/balance')
  await control.addFault({ kind: 'crash', path: '/v1/instant_pay/fee', times: 1 })
  await button(app, 'Transfer balance').click()
  await button(app, 'Try again').click()
  await choose(app, 'Instant pay', '20')

  await control.addFault({ kind: 'refuse', path, code: 'UNKNOWN', message: 'Not right now.', times: 1 })
  await transferNow(app)
  await page.getByText('Not right now.').waitFor()
  await button(app, 'OK').click()

  await control.addFault({ kind: 'lose', path })
  await transferNow(app)
  await page.getByText('This transfer may have gone through').waitFor()
  expect(await page.getByText('Transfer now').count()).toBe(0)
  await page.getByRole('alertdialog').getByRole('button', { name: 'See your transfers' }).click()
  await expectRoute(app, 'DepositHistory')
  await button(app, /Instant pay.*\$17\.00/).waitFor()
  expect(await control.payouts(BEN)).toHaveLength(3)
})

journey('a payout that was left while it ran cannot be confirmed again on a new summary', async (app) => {
  const { page, control } = app
  await app.openAs(BEN, '/balance')
  await button(app, 'Transfer balance').click()
  await choose(app, 'Direct deposit', '20')
  await button(app, 'View transfer summary').click()
  await control.addFault({ kind: 'hold', path: '/v1/bills/request' })
  await transferNow(app)
  await expect.poll(() => control.requests({ path: '/v1/bills/request' })).toHaveLength(1)
  await page.getByText('Make changes').waitFor({ state: 'detached' })
  await pressBackKey(app)
  await detail(app, 'Fee').waitFor({ state: 'detached' })
  await control.clearFaults()

  await button(app, 'View transfer summary').click()
  await button(app, 'See your transfers').waitFor()
  expect(await button(app, 'Transfer now').count()).toBe(0)
})

journey('a second payout goes through while the summary of the first still lies underneath', async (app) => {
  await app.openAs(BEN)
  await openRoute(app, 'TransferBalance')
  for (const amount of ['20', '30']) {
    await choose(app, 'Instant pay', amount)
    await transferNow(app)
    await button(app, 'Back to balance').click()
    await button(app, 'Transfer balance').click()
  }
  expect((await app.control.payouts(BEN)).slice(0, 2)).toMatchObject([{ amount: 3000 }, { amount: 2000 }])
})

journey('a bank account is checked, changes both its numbers or none, and can be deleted', async (app) => {
  const { page } = app
  await app.openAs(BEN)
  await openRoute(app, 'MyBankAccount')
  await page.getByPlaceholder('*****6780').waitFor()
  await fill(app, { 'Account number': '11112222' })
  expect(await button(app, 'Save changes').isDisabled()).toBe(true)
  await page.getByPlaceholder('9 digits').waitFor()
  await app.screenshot('balance/half-account')
  await fill(app, { 'Routing number': '123456789' })
  await button(app, 'Save changes').click()
  await page.getByText('No bank has this routing number').waitFor()
  await fill(app, { 'Routing number': '110-000-000' })
  await button(app, 'Save changes').dblclick()
  await expect.poll(() => isRouteOpen(app, 'MyBankAccount')).toBe(false)
  expect(await callAs(app, BEN, 'GET /v1/bank_account')).toEqual({
    bankAccount: { holdersName: 'Ben Okafor', routingNumber: '110000000', accountNumber: '11112222' },
  })

  // What an unanswered save has changed is shown before it counts as saved.
  await openRoute(app, 'MyBankAccount')
  await app.control.addFault({ kind: 'lose', method: 'POST', path: '/v1/bank_account', times: 2 })
  await fill(app, { 'Account holder': 'Bem Okafor' })
  await button(app, 'Save changes').click()
  await page.getByText("That didn't work").waitFor()
  await fill(app, { 'Account holder': 'Ben Okafor' })
  await button(app, 'Save changes').click()
  await expect.poll(() => field(app, 'Account holder').inputValue()).toBe('Bem Okafor')
  await goBack(app)

  await openRoute(app, 'MyBankAccount')
  await button(app, 'Save changes').dblclick()
  await expect.poll(() => isRouteOpen(app, 'MyBankAccount')).toBe(false)
  expect(await page.getByText('Do you want to delete').count()).toBe(0)
  await openRoute(app, 'MyBankAccount')
  await button(app, 'Delete bank account').click()
  await button(app, 'Yes').click()
  await expect.poll(() => field(app, 'Account holder').inputValue()).toBe('')
  expect(await button(app, 'Save changes').isDisabled()).toBe(true)
  expect(await callAs(app, BEN, 'GET /v1/bank_account')).toEqual({})
})
