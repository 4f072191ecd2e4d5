import { callAs } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, openRoute } from '../support/navigation.ts'

const BEN = 'ben@example.com'
const path = '/v1/transfer/cancel/direct_deposit'

journey('a cancel that never arrived says so; one whose answer was lost ends as canceled', async (app) => {
  const { page, control } = app
  const deposit = { amountClaimed: 2000, accountNumber: '000123456789', branchId: '123456780' }
  await callAs(app, BEN, 'POST /v1/bills/request', deposit)
  await app.openAs(BEN)
  await openRoute(app, 'Balance', { screen: 'DepositHistory' })
  await button(app, /Pending/).click()

  async function cancelWith(kind: 'drop' | 'lose') {
    await control.clearFaults()
    await control.addFault({ kind, path })
    await button(app, 'Cancel this deposit').click()
    await button(app, 'Cancel deposit').click()
  }

  await cancelWith('drop')
  await page.getByText(/Check your connection/).waitFor()
  await button(app, 'OK').click()
  await cancelWith('lose')
  await expectRoute(app, 'DirectDepositCancelComplete')
})
