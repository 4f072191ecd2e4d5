import { button } from '../../journeys/support/find.ts'
import { bottomTab } from '../../journeys/support/navigation.ts'
import { screensMounted, scrollInSteps, settled, startMeasuredApp } from './instruments.ts'
import { report } from './report.ts'

const ROW_HEIGHT = 79
const FOLLOWERS = 1000

const app = await startMeasuredApp()
const requests = async () => (await app.control.requests({ path: '/v1/users/*/get_followers' })).length
await app.control.addFollowers('new@example.com', FOLLOWERS)
await app.openAs('new@example.com')
await bottomTab(app, 'Profile').click()
await button(app, '1,000 Followers').click()
const rows = app.page.getByTestId('followers').getByTestId('followListItem')
await rows.first().waitFor()
await settled(app)
const requestsToOpen = await requests()

const screens: number[] = []
while ((await requests()) < FOLLOWERS / 20) {
  await scrollInSteps(rows, 5 * ROW_HEIGHT, 8)
  screens.push(await screensMounted(rows))
}
await app.close()

report('a follow list: requests to open it', requestsToOpen, { atMost: 1 })
report('1,000 followers: screens mounted', Math.max(...screens), { atMost: 3 })
