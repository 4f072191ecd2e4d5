import { api } from '../../src/schema/api.ts'
import { screensMounted, scrollInSteps, startMeasuredApp } from './instruments.ts'
import { report } from './report.ts'

const ROW_HEIGHT = 105

const histories = Array.from(
  { length: 1000 },
  (_, index) => new api.SalesHistory({ title: `Sale ${index}`, amount: 1000, created: 1_700_000_000 - index }),
)
const answer = api.GetUserSalesHistoryResponse.encode(new api.GetUserSalesHistoryResponse({ histories })).finish()

const app = await startMeasuredApp()
await app.page.route('**/v1/user/sales/history', async (route) =>
  route.fulfill({ response: await route.fetch(), body: Buffer.from(answer) }),
)
await app.openAs('ana@example.com', '/balance')
const rows = app.page.getByTestId('balance.row')
await app.page.getByText('Sale 0').waitFor()

const screens = [await screensMounted(rows)]
for (let turn = 0; turn < 10; turn++) {
  await scrollInSteps(rows, 4 * ROW_HEIGHT, 25)
  screens.push(await screensMounted(rows))
}
await app.page.getByText('Sale 999').waitFor()
await app.close()

report('A balance history of 1,000 entries: screens mounted', Math.max(...screens), { atMost: 3 })
