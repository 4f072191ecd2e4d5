import { button } from '../../journeys/support/find.ts'
import { ANA, BEN, likeAs, listLamp, priceField } from '../../journeys/support/offers.ts'
import { settled, startMeasuredApp } from './instruments.ts'
import { report } from './report.ts'

const app = await startMeasuredApp()
const { page, control } = app
const { id } = await listLamp(app, 200_000)
await likeAs(app, ANA, id)
await app.openAs(BEN, `/item/${id}`)
await button(app, 'Promote').first().click()
await button(app, /^Send an offer/).click()
await page.getByText(/^You earn/).waitFor()

await control.clearLogs()
await priceField(app).clear()
await priceField(app).pressSequentially('1250', { delay: 150 })
await page.getByText('You earn $1,124.50').waitFor()
await settled(app)
const requests = await control.requests({ path: '/v1/sell/smart_fee' })
await app.close()

report('Typing a four-digit price into an offer: requests for the fees', requests.length, { atMost: 1 })
