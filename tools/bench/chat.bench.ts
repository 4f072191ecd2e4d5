import { chatPath, composer, messageList, said } from '../../journeys/support/chat.ts'
import { button } from '../../journeys/support/find.ts'
import { ANA, BEN, listLamp } from '../../journeys/support/offers.ts'
import { testIDs } from '../../src/design/testIDs.ts'
import { componentsDrawn, startMeasuredApp } from './instruments.ts'
import { report } from './report.ts'

const MESSAGES = 1000
/** Of an offer's day: in the last hour its countdown shows seconds. */
const SECONDS_PASSED = 23.5 * 3600

const app = await startMeasuredApp()
const { control, page } = app
const { id: itemId } = await listLamp(app)
const texts = Array.from({ length: MESSAGES }, (_, index) => `No. ${index + 1}`)
await control.writeMessages({ from: ANA, to: BEN, itemId, texts })
await app.openAs(BEN, chatPath(itemId))
await said(app, `No. ${MESSAGES}`).waitFor()

const rows = page.getByTestId(testIDs.chatScreen.message.ID)
let mostMounted = 0
while ((await said(app, 'No. 1').count()) === 0) {
  await messageList(app).evaluate(async (list) => {
    list.scrollTop += list.clientHeight
    for (let frame = 0; frame < 4; frame++) await new Promise(requestAnimationFrame)
  })
  mostMounted = Math.max(mostMounted, await rows.count())
}
report('Chat of 1,000 messages, scrolled through: most mounted', mostMounted, { atMost: MESSAGES / 5 })

await composer(app).click()
const typing = await componentsDrawn(app, () => page.keyboard.press('a'), rows)
report(
  'Chat of 1,000 messages, a typed key: components of messages',
  typing.inside,
  { atMost: 0 },
  `${typing.all} in all`,
)

await control.makeOffer({ buyer: ANA, itemIds: [itemId], price: 3000 })
await control.passTime(SECONDS_PASSED)
await button(app, 'Send').click()
const countdown = said(app, /^Expires in \d+m \d+s/)
await countdown.waitFor()
const label = countdown.locator('..')
const tick = await componentsDrawn(
  app,
  async () => {
    const before = await countdown.innerText()
    await countdown.filter({ hasNotText: before }).waitFor()
  },
  label,
)
report(
  'Chat of 1,000 messages, a countdown’s tick: drawn outside its label',
  tick.all - tick.inside,
  { atMost: 0 },
  `${tick.inside} inside`,
)
await app.close()
