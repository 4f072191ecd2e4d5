import { standInsOf } from '../../journeys/support/standIns.ts'
import { screensMounted, scrollInSteps, settled, startMeasuredApp } from './instruments.ts'
import { report } from './report.ts'

const contacts = Array.from({ length: 1000 }, (_, index) => ({
  name: `Friend ${String(index).padStart(4, '0')}`,
  emails: [{ email: `friend${index}@example.org` }],
  phoneNumbers: [],
}))

const app = await startMeasuredApp()
await standInsOf(app).setAtLaunch('contacts.getPermission', { answer: 'granted' })
await standInsOf(app).setAtLaunch('contacts.getAll', { answer: contacts })
await app.openAs('ana@example.com', '/referrals')
const rows = app.page.getByTestId('ContactRow')
await rows.first().waitFor()
await settled(app)

let most = await screensMounted(rows)
for (let round = 0; round < 20; round++) {
  await scrollInSteps(rows, 700, 5)
  most = Math.max(most, await screensMounted(rows))
}
await app.page.getByText('Friend 0999').waitFor()
report('1,000 contacts, scrolled through: most screens of rows mounted', most, { atMost: 3 })
await app.close()
