import type { Locator } from 'playwright-core'
import { button } from '../../journeys/support/find.ts'
import { row, titleField } from '../../journeys/support/listingForm.ts'
import { openRoute } from '../../journeys/support/navigation.ts'
import { field } from '../../journeys/support/signIn.ts'
import { componentsDrawn, settled, startMeasuredApp } from './instruments.ts'
import { report } from './report.ts'

const app = await startMeasuredApp()

async function typeInto(name: string, input: Locator) {
  await input.press('End')
  const { all, sample } = await componentsDrawn(app, () => input.press('s'))
  report(`A key in ${name}: components drawn`, all, { atMost: 80 }, sample)
}

async function openFilledForm() {
  await app.openAs('ben@example.com')
  await settled(app)
  await openRoute(app, 'ListingStack', { mode: 'new' })
  await button(app, /saved drafts$/).click()
  await button(app, /^Kitchen radio/).click()
  await app.page.getByText('You earn').waitFor({ state: 'attached' })
}

await openFilledForm()
await typeInto('the listing’s description', field(app, 'Description'))
await row(app, 'Title').click()
await titleField(app).fill('radio')
await button(app, /portable radio/)
  .first()
  .waitFor()
await typeInto('the listing’s title, above suggestions', titleField(app))

await app.control.setFlags({ set: 'B' })
await openFilledForm()
await typeInto('the short form’s title', app.page.getByRole('textbox', { name: /^Title/ }))
await app.close()
