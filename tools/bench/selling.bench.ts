import { button } from '../../journeys/support/find.ts'
import { openRoute } from '../../journeys/support/navigation.ts'
import { componentsDrawn, screensMounted, scrollInSteps, settled, startMeasuredApp } from './instruments.ts'
import { report } from './report.ts'

const LISTINGS = 1000
const ROW_HEIGHT = 129
const ROWS_A_TURN = 20
const SELLER = 'new@example.com'

const app = await startMeasuredApp()
const { page, control } = app
for (let number = 1; number <= LISTINGS; number++)
  await control.listItem({ seller: SELLER, name: `Lamp no. ${number}.` })
await app.openAs(SELLER)
await openRoute(app, 'Selling', { screen: 'SellingListings' })
const rows = page.getByTestId('transaction-row')
await rows.first().waitFor()

const screens: number[] = []
for (let turn = 0; (await page.getByText('Lamp no. 1.').count()) === 0; turn++) {
  if (turn > LISTINGS) throw new Error('The list never reached its end')
  await scrollInSteps(rows, 4 * ROW_HEIGHT, ROWS_A_TURN / 4)
  await settled(app)
  screens.push(await screensMounted(rows))
}

await button(app, 'Edit').first().click()
const boxes = page.getByRole('checkbox', { name: /^Lamp/ })
const ticked = page.getByRole('checkbox', { name: 'Lamp no. 1.' })
await ticked.scrollIntoViewIfNeeded()
const others = boxes.filter({ hasNotText: 'Lamp no. 1.' })
const drawn = await componentsDrawn(app, () => ticked.click(), others)
const otherRows = await others.count()
await app.close()

report('1,000 listings: screens of rows mounted', Math.max(...screens), { atMost: 3 })
// Each row asks the selection whether it is ticked, in one component that draws nothing of its own.
report('1,000 listings: components drawn for a tick, per other row', drawn.inside / otherRows, { atMost: 1 })
report('1,000 listings: components drawn for a tick in all', drawn.all, { atMost: 120 })
